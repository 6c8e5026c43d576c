namespace PexloGames;

/// <summary>Opens a panel first to its full width and then to its full height.</summary>
public sealed class TweenScalePopupHandler : Component
{
    const float widenSeconds = 0.5f, growSeconds = 0.25f;

    static readonly Vector3 line = new(1, 0.01f, 0);

    /// <summary>If they are not set, the first and the second tweener beside this component are used.</summary>
    public ScaleTweener? ts_horizontal, ts_vertical;

    public void ApplyFadeInSetting()
    {
        if (ts_horizontal.Alive() is not { } wide || ts_vertical.Alive() is not { } high) return;

        (wide.from, wide.to, wide.duration, wide.delay) = (Vector3.Zero, line, widenSeconds, 0);
        (high.from, high.to, high.duration, high.delay) = (line, Vector3.One, growSeconds, widenSeconds);
    }

    /// <summary>Sets the delays for closing, where the height shrinks first.</summary>
    [ByName]
    public void ApplyFadeOutSetting()
    {
        if (ts_horizontal.Alive() is { } wide && ts_vertical.Alive() is { } high) (high.delay, wide.delay) = (0, growSeconds);
    }

    protected override void OnCreated()
    {
        ScaleTweener[] beside = [.. Object.GetAll<ScaleTweener>()];
        ts_horizontal = ts_horizontal.Alive() ?? beside.ElementAtOrDefault(0);
        ts_vertical = ts_vertical.Alive() ?? beside.ElementAtOrDefault(1);
    }

    protected override void OnEnabled()
    {
        if (ts_horizontal.Alive() is not { } wide || ts_vertical.Alive() is not { } high) return;

        ApplyFadeInSetting();
        high.ResetToBeginning();
        wide.ResetToBeginning();
        wide.PlayForward();
        high.PlayForward();
    }
}

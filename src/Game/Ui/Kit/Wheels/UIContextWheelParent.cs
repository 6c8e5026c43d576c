namespace PexloGames;

/// <summary>A turning wheel that opens as soon as it is created.</summary>
public sealed class UIContextWheelParent : TweenedWheel
{
    public override void Toggle()
    {
        if (IsFlying) return;

        if (Showing) Hide();
        else Show();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        LayOut();
    }

    protected override void OnEnabled() => Show();

    protected override void Tick() => Turn();
}

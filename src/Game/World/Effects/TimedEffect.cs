namespace PexloGames;

/// <summary>Shows the objects below it for a limited time.</summary>
public sealed class TimedEffect : Component
{
    float timeRemaining;

    public void Show(float duration)
    {
        Switch(true);
        timeRemaining = duration;
    }

    public void Hide() => Switch(false);

    protected override void Tick()
    {
        if (timeRemaining <= 0) return;
        timeRemaining -= Time.Delta;
        if (timeRemaining <= 0) Hide();
    }

    void Switch(bool on)
    {
        foreach (var child in Object.Children) child.ActiveSelf = on;
    }
}

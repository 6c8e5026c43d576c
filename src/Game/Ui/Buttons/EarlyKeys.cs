namespace PexloGames;

/// <summary>Keeps the keys that are pressed while one set of buttons goes and another one comes.</summary>
public sealed class EarlyKeys : Component
{
    const float secondsWithoutButtons = 0.4f;

    double changedAt = double.NegativeInfinity;

    protected override void OnCreated()
    {
        Hear(PlayerScreen.Instance?.OnViewChanged, (_, _) => changedAt = Time.RealSinceStart);
        Hear(MainSceneUIManager.Instance?.PopupWindowHidden, _ => changedAt = Time.RealSinceStart);
    }

    protected override void Tick()
    {
        if (Time.RealSinceStart - changedAt >= secondsWithoutButtons) return;

        foreach (string deed in KeyBindings.Deeds)
            if (KeyBindings.WentDown(deed) && !Objects.All<ButtonKey>().Any(button => button.Hears(deed))) Presses.Keep(deed);
    }
}

namespace PexloGames;

/// <summary>Keeps a key that is pressed while the buttons over the world are still coming back, until the one for it is there.</summary>
public sealed class EarlyKeys : Component
{
    const float secondsWithoutButtons = 0.4f;

    readonly string[] deeds = ["Map", "Overview", "Skills", "Evolution", "Mount"];

    double changedAt = double.NegativeInfinity;
    bool isHeld, hasJustChosenMount;

    protected override void OnCreated()
    {
        Hear(PlayerScreen.Instance?.OnViewChanged, (previous, next) =>
        {
            bool wasInWorld = previous is ViewNames.Follow or ViewNames.Main;
            if (next is not (ViewNames.Follow or ViewNames.Main) && !(wasInWorld && next is ViewNames.DinoIndex)) return;

            changedAt = Time.RealSinceStart;
            isHeld = wasInWorld && KeyBindings.AreHeld("Mount");
            hasJustChosenMount = previous is ViewNames.DinoIndex; // whoever pressed the key once too often would get off again
        });
        Hear(MainSceneUIManager.Instance?.PopupWindowHidden, _ => (changedAt, hasJustChosenMount) = (Time.RealSinceStart, false));
    }

    protected override void Tick()
    {
        if (Time.RealSinceStart - changedAt < secondsWithoutButtons)
            foreach (string deed in deeds)
                if ((KeyBindings.WentDown(deed) || isHeld && deed == "Mount") && !(hasJustChosenMount && deed == "Mount")) ButtonKey.Keep(deed);
        isHeld = false;
    }
}

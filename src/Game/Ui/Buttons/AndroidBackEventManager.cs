namespace PexloGames;

/// <summary>Presses the button that closes the topmost page or popup when the player uses the back key.</summary>
public sealed class AndroidBackEventManager : Component
{
    static readonly PerGame<List<AndroidBackButton>> buttonList = new(() => []);

    /// <summary>Whoever leaves a page, a popup, a film, a talk or the map may press once too often, and does not mean the settings.</summary>
    readonly Deliberate openSettings = new(pause: 0.7, atMost: 1.5);

    public static void AddBackButton(AndroidBackButton button)
    {
        buttonList.Value.RemoveAll(static old => !old.IsAlive);
        buttonList.Value.Add(button);
    }

    public void FindBackButtonAndTrigger()
    {
        var chosen = FindTopmost();
        Presses.Take(this);
        if (ClosesSomething(chosen)) openSettings.Begin();
        else if (!openSettings.Takes())
        {
            if (PlayerScreen.IsPageOpen && PlayerScreen.Instance is { HasPopupWindowWaiting: false }) Presses.Keep(this); // the page's own button is still on its way
            return;
        }

        foreach (var button in chosen) button.TriggerButton();
        if (chosen.Count == 0) Platform.SendToBackground();
    }

    protected override void Tick()
    {
        if (PlayerScreen.IsPageOpen || PlayerScreen.IsFilmRunning || DialogueManager.IsAnybodyTalking || PlayerScreen.Instance is { HasPopupWindowWaiting: true })
            openSettings.Begin();
        if (KeyBindings.WentDown("Leave") || Presses.Has(this) && ClosesSomething(FindTopmost())) FindBackButtonAndTrigger();
    }

    /// <summary>False if only the button for the settings is there.</summary>
    static bool ClosesSomething(List<AndroidBackButton> chosen) => chosen is [{ ignoreOtherButtonsPriority: > 0 }, ..];

    static List<AndroidBackButton> FindTopmost()
    {
        List<AndroidBackButton> chosen = [];
        int best = 0;
        foreach (var candidate in buttonList.Value)
        {
            if (!CanBePressed(candidate)) continue;

            int priority = candidate.ignoreOtherButtonsPriority;
            if (priority > best) chosen.Clear();
            if (priority >= best) chosen.Add(candidate);
            best = Math.Max(best, priority);
        }
        return chosen;
    }

    /// <summary>False for hidden buttons, and for those of a menu page that shows below a popup.</summary>
    static bool CanBePressed(AndroidBackButton candidate) =>
        candidate is { IsAlive: true, Object.IsActive: true, button: { Enabled: true, Collider.TakesTouches: true } } && candidate.Object.Scale != Vector3.Zero
        && !MainSceneUIManager.IsBelowPopup(candidate.Object);
}

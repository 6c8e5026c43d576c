namespace PexloGames;

/// <summary>Presses the button that closes the topmost page or popup when the player uses the back key.</summary>
public sealed class AndroidBackEventManager : Component
{
    /// <summary>Seconds after a menu page, a popup or the map has closed in which the key was still meant for it.</summary>
    const float secondsAfterPage = 0.7f;

    /// <summary>The same for a film or a talk. Another talk may follow by then.</summary>
    const float secondsAfterFilm = 1.5f;

    static readonly PerGame<List<AndroidBackButton>> buttonList = new(() => []);

    double pageSeen = double.NegativeInfinity, opensNothingUntil;

    public static void AddBackButton(AndroidBackButton button)
    {
        buttonList.Value.RemoveAll(static old => !old.IsAlive);
        buttonList.Value.Add(button);
    }

    public void FindBackButtonAndTrigger()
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
        if (best > 0) opensNothingUntil = Math.Max(opensNothingUntil, Time.RealSinceStart + secondsAfterPage);
        else if (Time.RealSinceStart < opensNothingUntil) return; // only the settings are left, and he did not mean them

        foreach (var button in chosen) button.TriggerButton();
        if (chosen.Count == 0) Platform.SendToBackground();
    }

    protected override void Tick()
    {
        if (PlayerScreen.IsPageOpen) pageSeen = Time.RealSinceStart;
        if (PlayerScreen.IsFilmRunning || DialogueManager.IsAnybodyTalking) opensNothingUntil = Time.RealSinceStart + secondsAfterFilm;
        else if (PlayerScreen.Instance is { HasPopupWindowWaiting: true }) opensNothingUntil = Time.RealSinceStart + secondsAfterPage;
        if (KeyBindings.WentDown("Leave") && (PlayerScreen.IsPageOpen || Time.RealSinceStart - pageSeen > secondsAfterPage)) FindBackButtonAndTrigger();
    }

    /// <summary>False for hidden buttons, and for those of a menu page that shows below a popup.</summary>
    static bool CanBePressed(AndroidBackButton candidate) =>
        candidate is { IsAlive: true, Object.IsActive: true, button: { Enabled: true, Collider.TakesTouches: true } } && candidate.Object.Scale != Vector3.Zero
        && !MainSceneUIManager.IsBelowPopup(candidate.Object);
}

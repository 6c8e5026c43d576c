namespace PexloGames;

/// <summary>Presses the button that closes the topmost page or popup when the player uses the back key.</summary>
public sealed class AndroidBackEventManager : Component
{
    /// <summary>Seconds after a menu page has closed in which the key was still meant for the page.</summary>
    const float secondsAfterPage = 0.7f;

    static readonly PerGame<List<AndroidBackButton>> buttonList = new(() => []);

    double pageSeen = double.NegativeInfinity;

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
        foreach (var button in chosen) button.TriggerButton();
        if (chosen.Count == 0) Platform.SendToBackground();
    }

    protected override void Tick()
    {
        if (PlayerScreen.IsPageOpen) pageSeen = Time.RealSinceStart;
        if (KeyBindings.WentDown("Leave") && (PlayerScreen.IsPageOpen || Time.RealSinceStart - pageSeen > secondsAfterPage)) FindBackButtonAndTrigger();
    }

    /// <summary>False for hidden buttons, and for those of a menu page that shows below a popup.</summary>
    static bool CanBePressed(AndroidBackButton candidate) =>
        candidate is { IsAlive: true, Object.IsActive: true, button: { Enabled: true, Collider.TakesTouches: true } } && candidate.Object.Scale != Vector3.Zero
        && (!PlayerScreen.IsPageOpen || MainSceneUIManager.Instance is { CurrentPopup: null } || candidate.Object.GetAbove<PopupWindow>() is not null);
}

namespace PexloGames;

/// <summary>Lets the back key press what closes the thing on top.</summary>
public sealed class AndroidBackEventManager : Component
{
    static readonly PerGame<List<AndroidBackButton>> buttonList = new(() => []);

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
            if (!candidate.IsAlive || !candidate.Object.IsActive || candidate.button is not { Enabled: true, Collider.Enabled: true }) continue;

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
        if (Input.WentDown(Key.Escape)) FindBackButtonAndTrigger();
    }
}

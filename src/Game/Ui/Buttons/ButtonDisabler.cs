namespace PexloGames;

/// <summary>Replaces the actions of some buttons for a while, for example with a message that they do not work in a fight.</summary>
public sealed class ButtonDisabler : Component
{
    public List<Button> buttons = [];

    readonly Dictionary<Button, List<Action>> usual = [];
    Action? insteadOfThem;
    bool isDisabled;

    public void DisableButtons(Action? onClickWhileDisabled = null)
    {
        if (isDisabled) return;

        insteadOfThem = onClickWhileDisabled;
        foreach (var button in buttons)
        {
            usual[button] = [.. button.Clicks.Copy()];
            button.Clicks.Clear();
            if (insteadOfThem is not null) button.Clicks.Add(insteadOfThem);
        }
        isDisabled = true;
    }

    [ByName]
    public void EnableButtons()
    {
        if (!isDisabled) return;

        foreach (var (button, handlers) in usual)
        {
            button.Clicks.Clear();
            foreach (var handler in handlers) button.Clicks.Add(handler);
        }
        usual.Clear();
        isDisabled = false;
    }

    /// <summary>Actions that other components add to a disabled button are kept until the button is enabled.</summary>
    protected override void Tick()
    {
        if (!isDisabled) return;

        int own = insteadOfThem is null ? 0 : 1;
        foreach (var (button, handlers) in usual)
        {
            if (!button.IsAlive || button.Clicks.Count <= own) continue;

            handlers.AddRange(button.Clicks.Copy().Where(handler => handler != insteadOfThem));
            button.Clicks.Clear();
            if (insteadOfThem is not null) button.Clicks.Add(insteadOfThem);
        }
    }
}

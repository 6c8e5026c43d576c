namespace PexloGames;

/// <summary>Lets something else happen when the player presses one of its buttons, for as long as it is told to.</summary>
[Unfinished("the buttons go on as usual")]
public sealed class ButtonDisabler : Component
{
    public List<Button> buttons = [];

    public void DisableButtons(Action? onClickWhileDisabled = null) { }
    [ByName] public void EnableButtons() { }
}

namespace PexloGames;

/// <summary>The main button and the ability buttons beside it.</summary>
[Unfinished("the buttons do nothing")]
public sealed class ActionUI : Component
{
    public MainActionButton mainActionButton = null!;

    /// <summary>Called with the place of the ability that was pressed.</summary>
    public Action<int>? abilityButtonPressed { get; set; }

    public void ToggleAbilityButtons(bool state) { }
}

namespace PexloGames;

/// <summary>A tab of the crafting page.</summary>
public sealed class TabButton : Component
{
    public Colour selectedColour = Colour.White, unselectedColour = Colour.White;

    public Button? Button => Object.Get<Button>().Alive();

    /// <summary>Sets whether the tab can be clicked. The selected one cannot.</summary>
    public void ToggleButton(bool active)
    {
        Button?.Enabled = active;
        Object.Get<Sprite>()?.Colour = active ? unselectedColour : selectedColour;
    }

    public void AddDelegate(CraftingUI ui, int tabNum) => Button?.Clicks.Add(() => ui.SetTab(tabNum));
}

namespace PexloGames;

/// <summary>A button for a page of the crafting screen.</summary>
public sealed class TabButton : Component
{
    public Colour selectedColour = Colour.White, unselectedColour = Colour.White;

    public Button? Button => Object.Get<Button>().Alive();

    /// <summary>Whether the page can be chosen. The one that is open cannot.</summary>
    public void ToggleButton(bool active)
    {
        Button?.Enabled = active;
        Object.Get<Sprite>()?.Colour = active ? unselectedColour : selectedColour;
    }

    public void AddDelegate(CraftingUI ui, int tabNum) => Button?.Clicks.Add(() => ui.SetTab(tabNum));
}

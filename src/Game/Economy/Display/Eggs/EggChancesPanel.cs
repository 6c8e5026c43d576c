/*
 * Lists the hatching chances of one egg at a time. Each call of DisplayChancesForEgg destroys the
 * old rows, copies the prefab once per species and lays out the grid again, so the panel can be
 * reused for another egg.
 */
namespace PexloGames;

/// <summary>A panel that lists which dinosaurs can hatch from an egg, with their chances.</summary>
public sealed class EggChancesPanel : UIParent
{
    public Template speciesHatchEntryPrefab = null!;
    public Label title = null!;
    public Grid chancesGrid = null!;
    public Button? closeButton;

    public void DisplayChancesForEgg(Egg egg)
    {
        title.text = Terms.Say(egg.displayName);
        ClearHatchChanceEntries();
        // The rows appear in the order that the hatch data's own comparison gives.
        SpawnSpeciesChanceEntries([.. egg.GetDinoSpeciesHatchData().Values.Order()]);
        chancesGrid.Enabled = true;
        chancesGrid.Reposition();
        // Comes after the layout, so that a list scrolled down for the last egg starts afresh.
        chancesGrid.Object.GetAbove<ScrollView>()?.ResetPosition();
    }

    [ByName] public void Close() => Hide();

    protected override void OnStarted()
    {
        base.OnStarted();
        // Without a button the error is only logged, and the list still works.
        if (closeButton.Alive() is { } button) button.Clicks.Add(Close);
        else Debug.LogError($"Close button not assigned on {Object.Name}");
    }

    void SpawnSpeciesChanceEntries(IReadOnlyList<DinoSpeciesHatchData> list)
    {
        foreach (var species in list) Interface.AddChild(chancesGrid.Object, speciesHatchEntryPrefab).Get<SpeciesHatchChanceEntry>()!.Initialise(species);
    }

    void ClearHatchChanceEntries() => chancesGrid.Object.DestroyAllChildren();
}

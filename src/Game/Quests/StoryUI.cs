/*
 * Keeps one label in step with the selector of location and dinosaur: OnCreated subscribes Refresh
 * to the selector's Changed signal, and Refresh builds the sentence again from the current
 * selection.
 */
namespace PexloGames;

/// <summary>The page of the story: its quests, and with which dinosaur the player goes where.</summary>
[Unfinished("there is no story")]
public sealed class StoryUI : Component
{
    static readonly PerGame<StoryUI?> only = new(() => null);

    public LocationAndDinoEquipUI selector = null!;
    public Label spawnLabel = null!;

    public static StoryUI? instance => only.Value.Alive();

    public void DinoSelected(DinoCard card) => selector.DinoSelected(card);

    public void Refresh()
    {
        string place = Terms.Translation(selector.SelectedLocationName) ?? selector.SelectedLocationName;
        // The English sentence is also the key of its translation, so it is looked up before the
        // names are filled in.
        string text = selector.SelectedDinoName == "" ? "Spawn at {0}" : "Spawn at {0} with {1}";
        spawnLabel.text = string.Format(Terms.Translation(text) ?? text, place, selector.SelectedDinoName);
    }

    protected override void OnCreated()
    {
        only.Value = this;
        selector.Changed += Refresh;
    }
}

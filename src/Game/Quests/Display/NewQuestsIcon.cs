/*
 * Switches its own object on or off through Set, at the start from the stored value, later on
 * level and view changes.
 */
namespace PexloGames;

/// <summary>Marks the story page as new after a new rank, until the player opens it.</summary>
public sealed class NewQuestsIcon : Component
{
    public const string NEW_QUESTS_PREF = "ShowNewQuestsIcon";

    public void Show(object? sender, IntIdEventArgs args) => Set(true);

    [ByName] public void Hide() => Set(false);

    protected override void OnStarted()
    {
        Hear(OversightModel.Instance?.PlayerXpBank.PlayerLevelChanged, Show);
        Hear(MainSceneUIManager.Instance?.OnViewChanged, OnViewChanged);
        // With nothing stored yet, the mark shows.
        Set(Preferences.Plain.GetBool(NEW_QUESTS_PREF, true));
    }

    void OnViewChanged(ViewNames? old, ViewNames? now)
    {
        if (now == ViewNames.Story) Hide();
    }

    void Set(bool isNew)
    {
        Object.ActiveSelf = isNew;
        // OnStarted reads this back, so a hidden mark is still hidden at the next start.
        Preferences.Plain.SetBool(NEW_QUESTS_PREF, isNew);
    }
}

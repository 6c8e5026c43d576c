namespace PexloGames;

/// <summary>The last objective of the story. It can never be completed. It leads to the other riders, or to the dinosaurs if he is alone.</summary>
public sealed class DummyEndQuest : QuestObjective
{
    const string praisedKey = "FullIndexPraised";

    /// <summary>What somebody says to a player who has a dinosaur of each kind at home, once.</summary>
    public Conversation? praise;

    public override bool GoToActionDrawsPath => false;
    public override bool IsCounted => false;

    /// <summary>Whoever has been praised for his full index is not asked to fill it any more.</summary>
    public override string Title => IsPraised ? "Meet other riders" : base.Title;

    static bool IsPraised => Preferences.Plain.GetBool(praisedKey);

    static bool IsIndexFull =>
        CharacterDataContainer.allDinosList.TrueForAll(static kind => HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(kind) > 0);

    public override void GoTo(QuestController questController)
    {
        PlayerScreen.Instance?.ChangeView(Net.OfflineMode && !IsPraised ? ViewNames.DinoIndex : ViewNames.Multiplayer);
        Tell.Player("Wait for a game update for more quests to become available");
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        Unhear(HabitatManager.InhabitantsChanged, PraiseFullIndex);
        Unhear(DialogueManager.Instance?.OnConversationFinished, NoteHeard);
        if (praise is null || IsPraised) return;

        Hear(HabitatManager.InhabitantsChanged, PraiseFullIndex);
        Hear(DialogueManager.Instance?.OnConversationFinished, NoteHeard);
        PraiseFullIndex();
    }

    void PraiseFullIndex()
    {
        if (IsIndexFull && DialogueManager.Instance is { } talk && !talk.IsAboutToHear(praise!)) talk.PlayOrQueueConversation(praise!, canSkip: true);
    }

    void NoteHeard(object? sender, ConversationArgs args)
    {
        if (args.Convo != praise) return;

        Preferences.Plain.SetBool(praisedKey, true);
        Unhear(HabitatManager.InhabitantsChanged, PraiseFullIndex);
        Unhear(DialogueManager.Instance?.OnConversationFinished, NoteHeard);
    }
}

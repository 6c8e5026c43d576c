namespace PexloGames;

public partial class RunTutorialActivation
{
    /// <summary>True if the talk of the current quests comes first, unless it was heard since the game started.</summary>
    public bool triggerConversation;

    partial void TalkFirst(bool on)
    {
        Unhear(EnvironmentSceneChanger.NewSceneLoaded, PlayQuestDialogue);
        if (on && triggerConversation && Objects.First<QuestDialogueHandler>() is { HasPlayedDialogueThisSession: false })
            Hear(EnvironmentSceneChanger.NewSceneLoaded, PlayQuestDialogue);
    }

    void PlayQuestDialogue(SceneReference scene)
    {
        Unhear(EnvironmentSceneChanger.NewSceneLoaded, PlayQuestDialogue);
        Objects.First<QuestDialogueHandler>()?.PlayQuestDialogue();
    }
}

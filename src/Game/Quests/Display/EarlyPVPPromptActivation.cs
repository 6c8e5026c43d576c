namespace PexloGames;

/// <summary>Asks the player after the talk of the group whether he wants to try a match against others.</summary>
public sealed class EarlyPVPPromptActivation : QuestActivation
{
    public Template pvpPrompt = null!;

    EarlyPVPPrompt? pvpPromptInstance { get => field.Alive(); set; }

    /// <summary>He may have left the game or his room before the talk was over. He hears it only once.</summary>
    public override void GoOn()
    {
        ResetActivation(); // it listened to those who spoke in the old room
        Activate();
    }

    /// <summary>A question that is open already stays open.</summary>
    public override void StopActivation()
    {
        Unhear(EnvironmentSceneChanger.NewSceneLoaded, OnNewScene);
        Unhear(DialogueManager.Instance?.OnConversationFinished, OfferPvP);
        Unhear(pvpPromptInstance?.Destroyed, OnPromptDestroyed);
    }

    protected override void ActivateImpl() => Hear(DialogueManager.Instance?.OnConversationFinished, OfferPvP);

    void OfferPvP(object? sender, ConversationArgs talk)
    {
        if (talk.Convo != OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentQuestGroup()?.ConversationBefore) return;

        Unhear(DialogueManager.Instance?.OnConversationFinished, OfferPvP);
        // Offline there is nobody to play against, and without a dinosaur he would have to fight on foot.
        if (Net.OfflineMode || HabitatManager.Instance.GetAllInhabitants() is []) return;

        var prompt = pvpPromptInstance = Interface.AddChild(UIFramework.Instance!.uiRoot, pvpPrompt).Get<EarlyPVPPrompt>()!;
        prompt.Show();
        Hear(prompt.Destroyed, OnPromptDestroyed);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnNewScene);
    }

    void OnNewScene(SceneReference scene)
    {
        Unhear(EnvironmentSceneChanger.NewSceneLoaded, OnNewScene);
        Objects.Destroy(pvpPromptInstance?.Object);
    }

    void OnPromptDestroyed() => Unhear(EnvironmentSceneChanger.NewSceneLoaded, OnNewScene);
}

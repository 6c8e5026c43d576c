namespace PexloGames;

/// <summary>After the next conversation the player is asked whether he wants to try himself against others.</summary>
public sealed class EarlyPVPPromptActivation : QuestActivation
{
    public Template pvpPrompt = null!;

    EarlyPVPPrompt? pvpPromptInstance { get => field.Alive(); set; }

    /// <summary>Does not take back a question that shows already.</summary>
    public override void StopActivation()
    {
        EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;
        DialogueManager.Instance?.OnConversationFinished -= OfferPvP;
        pvpPromptInstance?.Destroyed -= OnPromptDestroyed;
    }

    protected override void ActivateImpl() => DialogueManager.Instance?.OnConversationFinished += OfferPvP;

    protected override void OnUnloaded() => StopActivation();

    void OfferPvP(object? sender, ConversationArgs args)
    {
        DialogueManager.Instance?.OnConversationFinished -= OfferPvP;
        if (Net.OfflineMode || HabitatManager.Instance.GetAllInhabitants() is []) return; // nobody would be there, or he would fight on foot

        var prompt = pvpPromptInstance = Interface.AddChild(UIFramework.Instance!.uiRoot, pvpPrompt).Get<EarlyPVPPrompt>()!;
        prompt.Show();
        prompt.Destroyed += OnPromptDestroyed;
        EnvironmentSceneChanger.NewSceneLoaded += OnNewScene;
    }

    void OnNewScene(SceneReference scene)
    {
        EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;
        Objects.Destroy(pvpPromptInstance?.Object);
    }

    void OnPromptDestroyed() => EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;
}

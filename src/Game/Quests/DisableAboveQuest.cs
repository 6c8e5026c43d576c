namespace PexloGames;

/// <summary>Hides its object once the story is past a certain point. Checked only when the object appears.</summary>
public sealed class DisableAboveQuest : Component
{
    public int thresholdPlayerLevel, thresholdQuestIndex;

    /// <summary>If it is null, the controller of the story is used.</summary>
    public ProgressQuestController? progressQuestController;

    protected override void OnEnabled()
    {
        if ((progressQuestController.Alive() ?? OversightModel.Instance.Alive()?.StoryQuestController) is not { } story) return; // an area without a player
        progressQuestController = story;
        if (story.QuestsModel is not null) Assess();
        else Hear(story.OnInitialised, AssessOnce);
    }

    void AssessOnce()
    {
        Unhear(progressQuestController.Alive()?.OnInitialised, AssessOnce);
        Assess();
    }

    void Assess()
    {
        if (progressQuestController.Alive()?.QuestsModel is null) Debug.LogError("Tried to assess disable above quest when quest model was null");
        else if (OversightModel.Instance.PlayerIsBeyondQuest(thresholdPlayerLevel, thresholdQuestIndex)) Object.ActiveSelf = false;
    }
}

namespace PexloGames;

/// <summary>Holds a part of the interface back until the story has reached a certain point, so that nothing calls a beginner away from his lessons.</summary>
public sealed class ShownFromQuest : Component
{
    public int rank, quest;
    public SceneObject held = null!;

    protected override void OnCreated() => held.ActiveSelf = false;

    protected override void Tick()
    {
        if (OversightModel.Instance.Alive() is not { StoryQuestController.QuestsModel: not null } oversight || !oversight.PlayerIsBeyondQuest(rank, quest)) return;

        held.ActiveSelf = true;
        Enabled = false;
    }
}

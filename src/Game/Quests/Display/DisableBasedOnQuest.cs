namespace PexloGames;

/// <summary>Hides a sign in the world until the story has reached a certain point.</summary>
public sealed class DisableBasedOnQuest : Component
{
    public int requiredPlayerLevel, requiredQuestIndex;

    UIFollowDistance? followDistance;

    protected override void OnStarted()
    {
        followDistance = Object.Get<UIFollowDistance>();
        Hear(followDistance.Alive()?.onChange, StayHidden);
    }

    void StayHidden(bool isVisible)
    {
        if (!OversightModel.Instance.PlayerIsBeyondQuest(requiredPlayerLevel, requiredQuestIndex)) followDistance.Alive()?.MakeInvisible();
    }
}

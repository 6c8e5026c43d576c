namespace PexloGames;

/// <summary>The edge of an area. A player who enters it is asked whether and where he wants to travel.</summary>
public sealed class ChangeSceneCollider : Component
{
    protected override void OnStarted() => EnvironmentSceneChanger.instance?.ChangeSceneGates.Add(this);
    protected override void OnDestroyed() => EnvironmentSceneChanger.instance?.ChangeSceneGates.Remove(this);

    protected override void OnTriggerEnter(Collider other)
    {
        if (!Enabled || !LocalPlayer.Walks(other) || other.Object.GetAbove<JoyPawn>() is not { isFlying: false } || ZoneSelectPopup.Instance is not { } zones)
            return;

        zones.Show();
        if (OversightModel.Instance.StoryQuestController.QuestsModel?.PresentQuest?.AreaAhead is { } area) zones.ShowIndicatorForScene(area);
    }
}

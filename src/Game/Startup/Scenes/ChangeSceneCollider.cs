namespace PexloGames;

/// <summary>The edge of an area. A player who enters it is asked whether and where he wants to travel.</summary>
public sealed class ChangeSceneCollider : Component
{
    readonly Threshold threshold = new(isForFlyers: false);

    protected override void OnStarted() => EnvironmentSceneChanger.instance?.ChangeSceneGates.Add(this);
    protected override void OnDestroyed() => EnvironmentSceneChanger.instance?.ChangeSceneGates.Remove(this);

    protected override void OnTriggerEnter(Collider other) => Ask(other, isNew: true);
    protected override void OnTriggerStay(Collider other) => Ask(other, isNew: false);

    void Ask(Collider other, bool isNew)
    {
        if (!Enabled || !threshold.IsCrossed(other, isNew) || ZoneSelectPopup.Instance is not { } zones) return;

        zones.Show();
        if (OversightModel.Instance.StoryQuestController.QuestsModel?.PresentQuest?.AreaAhead is { } area) zones.ShowIndicatorForScene(area);
    }
}

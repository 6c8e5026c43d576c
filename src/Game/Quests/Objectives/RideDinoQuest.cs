namespace PexloGames;

/// <summary>To ride out of a habitat.</summary>
public sealed class RideDinoQuest : QuestObjective
{
    QuestController? questController { get => field.Alive(); set; }

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController) =>
        questController.StartPointToClosestCoroutine(TutorialDino.First is { IsMounted: false } first ? [first.Object] : []);

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        questController = controller;
        HabitatManager.Instance.OnInhabitantSelected -= OnInhabitantSelected;
        HabitatManager.Instance.OnInhabitantSelected += OnInhabitantSelected;
    }

    protected override void OnUnloaded() => StopListening();

    void OnInhabitantSelected(PlayerDino dino)
    {
        StopListening();
        questController?.IncreaseQuestProgress(this);
    }

    void StopListening() => HabitatManager.Instance.Alive()?.OnInhabitantSelected -= OnInhabitantSelected;
}

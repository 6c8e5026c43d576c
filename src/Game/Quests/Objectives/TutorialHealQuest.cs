namespace PexloGames;

/// <summary>To bring the first dinosaur back to full health.</summary>
public sealed class TutorialHealQuest : QuestObjective
{
    const int firstHabitat = 0;

    QuestController? questController { get => field.Alive(); set; }
    PlayerDino? firstDinoCharacter;

    public override bool GoToActionDrawsPath => false;

    public override void GoTo(QuestController questController)
    {
        if ((Game.CurrentOutOfHabitatDino.Alive() ?? HabitatManager.Instance.GetLowestLevelDinoOfSpecies(Species.Ankylosaurus)) is { } dino) DinoIndexViewParent.instance?.ShowDinoInIndexView(dino);
        CheckHealth();
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        StopListening();
        questController = controller;
        firstDinoCharacter = HabitatManager.Instance.GetHabitatData(firstHabitat)?.Characters.FirstOrDefault();
        firstDinoCharacter?.OnCurrentHealthChanged += CheckHealth;
    }

    protected override void OnUnloaded() => StopListening();

    void CheckHealth()
    {
        if (!NetworkRoomInfo.IsStoryRoom || firstDinoCharacter is not { } dino || dino.CurrentHealth != dino.Stats.TotalHealth) return;

        StopListening();
        questController?.IncreaseQuestProgress(this);
    }

    void StopListening()
    {
        firstDinoCharacter?.OnCurrentHealthChanged -= CheckHealth;
        firstDinoCharacter = null;
    }
}

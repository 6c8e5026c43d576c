namespace PexloGames;

/// <summary>Objective: heal the first dinosaur completely.</summary>
public sealed class TutorialHealQuest : QuestObjective
{
    QuestController? questController { get => field.Alive(); set; }
    PlayerDino? firstDinoCharacter;

    public override bool GoToActionDrawsPath => !OwnMount.HasAny;
    public override string? Advice => OwnMount.HasAny ? null : OwnMount.NoneToRide;
    public override ViewNames? Page => ViewNames.DinoIndex;
    protected override string UsualName => "Heal your injured dinosaur";

    /// <summary>True if the dinosaur was not hurt in its first fight.</summary>
    public override bool IsDoneAlready => FirstDino is { } dino && IsHealthy(dino);

    /// <summary>If it is well, the first that is hurt takes its place: he has fought with that one, and has to learn what to do now.</summary>
    public static PlayerDino? FirstDino =>
        HabitatManager.Instance.GetAllInhabitants().FirstOrDefault(static dino => !IsHealthy(dino)) ?? HabitatManager.Instance.GetAllInhabitants().FirstOrDefault();

    public override void GoTo(QuestController questController)
    {
        if (OwnMount.HasAny) PlayerScreen.Instance?.ShowDino(firstDinoCharacter ?? FirstDino);
        else questController.LeadToOneToTame();
        CheckHealth();
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        StopListening();
        questController = controller;
        Watch(FirstDino);
        Hear(HabitatManager.InhabitantsChanged, WatchSuccessorSoon);
    }

    void Watch(PlayerDino? dino)
    {
        Unhear(firstDinoCharacter?.OnCurrentHealthChanged, CheckHealth);
        firstDinoCharacter = dino;
        Hear(firstDinoCharacter?.OnCurrentHealthChanged, CheckHealth);
    }

    /// <summary>One frame later, or the taming that brings the next dinosaur would count for the objective after this one too.</summary>
    void WatchSuccessorSoon() => questController?.After(Wait.NextFrame, WatchSuccessor);

    /// <summary>If the player has sold the dinosaur, the next one takes its place.</summary>
    void WatchSuccessor()
    {
        if (questController is null || FirstDino == firstDinoCharacter) return;

        Watch(FirstDino);
        CheckHealth();
    }

    void CheckHealth()
    {
        if (!StoryPlay.GoesOn || firstDinoCharacter is not { } dino || !IsHealthy(dino)) return;

        var controller = questController;
        StopListening();
        controller.Alive()?.IncreaseQuestProgress(this);
    }

    static bool IsHealthy(PlayerDino dino) => dino.CurrentHealth == dino.Stats.TotalHealth;

    void StopListening()
    {
        Unhear(HabitatManager.InhabitantsChanged, WatchSuccessorSoon);
        Watch(null);
        questController = null;
    }
}

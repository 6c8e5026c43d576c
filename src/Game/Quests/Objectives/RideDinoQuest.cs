namespace PexloGames;

/// <summary>Objective: ride a dinosaur out of its habitat.</summary>
public sealed class RideDinoQuest : QuestObjective
{
    const string howToRide = "Hold {Ahead} to ride, and steer with {Left} and {Right}, or pull the stick with the mouse";

    QuestController? questController { get => field.Alive(); set; }

    public override bool GoToActionDrawsPath => !OwnMount.HasAny;
    public override string? Advice => Game.CurrentMountedDino is not null ? howToRide : OwnMount.HasAny ? null : OwnMount.NoneToRide;
    protected override string UsualName => "Ride a dinosaur";

    /// <summary>Who sits in the saddle already is only told how to ride.</summary>
    public override void GoTo(QuestController questController)
    {
        if (questController.Rider?.MountedDino is not null) Tell.Player(howToRide);
        else if (FindMount() is { } mount) questController.StartPointToClosestCoroutine([mount.Object]);
        else if (!OwnMount.HasAny) questController.LeadToOneToTame();
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        questController = controller;
        Hear(HabitatManager.Instance.OnInhabitantSelected, OnInhabitantSelected);
    }

    static Dino? FindMount() => HabitatManager.Instance.FirstAtHome.Alive() ?? Game.CurrentOutOfHabitatDino.Alive();

    void OnInhabitantSelected(PlayerDino dino)
    {
        StopListening();
        questController?.IncreaseQuestProgress(this);
    }

    void StopListening() => Unhear(HabitatManager.Instance.Alive()?.OnInhabitantSelected, OnInhabitantSelected);
}

namespace PexloGames;

/// <summary>Objective: go to a place.</summary>
public sealed class ExploreQuest : QuestObjective
{
    /// <summary>The arrows end on the way there, at the latest so far from it.</summary>
    const float wayEndsBefore = 75;

    public SceneTransformExposedRef destination = new();

    /// <summary>True if only who flies gets there.</summary>
    public bool needsWings;

    /// <summary>The kind of dinosaur that the player is to bring. Whoever has none that he could ride comes as he likes.</summary>
    public CharacterData? mount;

    /// <summary>True if it only leads to the next place. Whoever gets there by another way need not come back.</summary>
    public bool isOnTheWay;

    Routine? watching;

    public override bool GoToActionDrawsPath => destination.HasWay();

    public override SceneTransformExposedRef Place => destination;

    /// <summary>From another area he travels first, as to any other place.</summary>
    public override string? Advice =>
        WaitsInPen ? OwnMount.waitsInPen
        : MountToShow is { } own ? Terms.Say("Ride your {DINO} there", ("DINO", own.characterData.Name))
        : !needsWings || !destination.IsIn(Scenes.Active) ? null
        : Game.CurrentMountedDino is { canFly: true } ? "Rise with {Climb}, fly to the golden light, and come down there with {Descend}"
        : Wings.WhereToGetThem;

    public override PlayerDino? MountAtHome => MountAmong(HabitatManager.Instance.GetAllInhabitants());
    public override bool LacksMount => MountAtHome is not null || WaitsInPen;

    /// <summary>It has to move into a habitat before he can ride it.</summary>
    bool WaitsInPen => MountAtHome is null && MountAmong(PenManager.Instance?.Waiting ?? []) is not null;

    /// <summary>Without wings he could only ride to the shore.</summary>
    public override PlayerDino? MountToShow =>
        MountAtHome is { } own ? own
        : !needsWings || !destination.IsIn(Scenes.Active) || Game.CurrentOutOfHabitatDino.Alive() is { canFly: true } ? null
        : HabitatManager.Instance.GetAllInhabitants().Find(static dino => CanFly(dino) && OwnMount.CanBeSaddled(dino));

    PlayerDino? MountAmong(IEnumerable<PlayerDino> own) =>
        mount is null || Game.CurrentOutOfHabitatDino.Alive()?.species == mount.species ? null
        : own.FirstOrDefault(dino => dino.characterData.species == mount.species && OwnMount.CanBeSaddled(dino));

    static bool CanFly(PlayerDino dino) => dino.characterData.canFlyAtEvolution[dino.CurrentEvolutionLevel - 1];

    /// <summary>Without wings he could not get there any more, and without the other one not as he is to come.</summary>
    protected override bool CanUse(Dino dino) => needsWings && dino.canFly || mount is { } wanted && wanted.species == dino.species;

    public override void Equip()
    {
        if (needsWings) OversightModel.Instance.StoryQuestController.QuestsModel?.GiveDinoAgain();
    }

    public override void GoTo(QuestController questController)
    {
        if (WaitsInPen) questController.LeadToPen(mount!.species);
        else if (!destination.IsIn(Scenes.Active)) QuestPlaces.LeadToGate(questController, destination);
        else if (destination.FindIn(Scenes.Active) is { } there) questController.drawNavPath.Alive()?.DrawPath(there);
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        ((ProgressQuestController)controller).SpawnQuestDestination(this);
        if (!needsWings || destination.FindIn(scene) is not { } place) return;

        controller.Stop(watching);
        watching = controller.Start(TellWhoCannotFly(controller, place));
    }

    /// <summary>Whoever rides there is told each time he comes to where he can't go on.</summary>
    IEnumerator<Wait> TellWhoCannotFly(QuestController controller, SceneObject place)
    {
        bool wasThere = false;
        while (place.IsAlive && controller.QuestsModel?.GetCurrentUncompletedQuests().Contains(this) == true)
        {
            bool isThere = LacksWings(place);
            if (isThere && !wasThere) Tell.News(Wings.WhereToGetThem, () => LacksWings(place));
            wasThere = isThere;
            yield return Wait.Seconds(1);
        }
    }

    static bool LacksWings(SceneObject place) => StoryPlay.GoesOn && Game.CurrentMountedDino is not { canFly: true }
        && Game.LocalRider is { isInTransition: false } rider && Vector3.Distance(rider.Object.Position, place.Position) < wayEndsBefore;
}

namespace PexloGames;

/// <summary>
/// The film in which a new player meets his first dinosaur and mounts it. The dinosaur belongs to him before the film begins, so a
/// player who leaves during the film sees it again with the same one.
/// </summary>
public sealed class FirstMeeting : Component
{
    public const string FIRST_DINO_KEY = "HasMetFirstDino";

    public CharacterData firstDino = null!;
    public TimelineCutscene film = null!;

    /// <summary>Where the dinosaur and the player face each other.</summary>
    public SceneObject dinoPlace = null!, playerPlace = null!;

    /// <summary>What is not there while the film runs, because it would pass behind the player's face.</summary>
    public SceneObject[] staysAway = [];

    /// <summary>Waits for the player's first steps in a saddle. It goes on in other areas, where this component is gone.</summary>
    public Routine? FirstRide { get; private set; }

    Dino? dino { get => field.Alive(); set; }

    // Steps of the film. If it is skipped, the remaining steps run at once.

    [ByName] public void LookUp() => dino?.animator.SetBool(AnimationManager.EATING, false);
    [ByName] public void ReachOut() => Game.LocalRider?.riderAnim.Play("StopDino");
    [ByName] public void Roar() => dino?.PlayRoar();

    [ByName]
    public void StepAside()
    {
        if (dino is { } first && Game.LocalRider is { MountedDino: null } rider) Put(rider.Object, first.mountingNode);
    }

    [ByName]
    public void Mount()
    {
        if (dino is { } first && Game.LocalRider is { MountedDino: null } rider) rider.Mount(first);
    }

    protected override void OnCreated() => Hear(EnvironmentSceneChanger.OnSceneLoadedPreFadeIn, Begin);

    void Begin(SceneReference scene)
    {
        if (!NetworkRoomInfo.IsStoryRoom || Game.LocalRider is not { } rider) return;
        if (Preferences.Protected.GetBool(FIRST_DINO_KEY))
        {
            // The player may have left before the riding lesson. The dinosaur waits by the road again, or he sits on it if he is still to hear of it.
            if (IsToRide && rider.MountedDino is null && HabitatManager.Instance.GetAllInhabitants() is [{ IsSaddled: true } unhurt, ..]
                && unhurt.CurrentHealth >= unhurt.Stats.TotalHealth)
            {
                var first = BringFirstDino(rider);
                Put(first.Object, dinoPlace);
                if (QuestDialogueHandler.IsTalkAhead) rider.MountInstant(first);
            }
            FirstRide = GameManager.Instance?.Start(WaitForRide());
            return;
        }

        foreach (var place in new[] { dinoPlace, playerPlace }) place.Position = OnGround(place.Position); // the film's camera looks at these places
        dino = BringFirstDino(rider);
        Put(dino.Object, dinoPlace);
        Put(rider.Object, playerPlace);
        dino.animator.SetBool(AnimationManager.EATING, true);
        rider.riderAnim.SetBool(AnimationManager.FORCE_IDLE, true);
        foreach (var thing in staysAway) thing.ActiveSelf = false;
        Hear(film.CutsceneFinished, End);
        CutsceneSkipper.Instance?.ShowForCutscene(film);
        film.PlayCutscene();
    }

    /// <summary>Puts the player into the saddle, even if the film was skipped.</summary>
    void End()
    {
        Unhear(film.CutsceneFinished, End);
        foreach (var thing in staysAway) thing.Alive()?.ActiveSelf = true;
        Preferences.Protected.SetBool(FIRST_DINO_KEY, true);
        Objects.First<QuestDialogueHandler>()?.AnnounceQuestDialogue();
        LookUp();
        if (dino is not { } first || Game.LocalRider is not { } rider) return;

        rider.riderAnim.SetBool(AnimationManager.FORCE_IDLE, false);
        if (rider.MountedDino is null) rider.MountInstant(first);
        if (film.sequel.Alive() is { Object.IsActive: true } prologue) Hear(prologue.CutsceneFinished, LetRide);
        else LetRide();
    }

    void LetRide()
    {
        // At once, or she would stop him on his first steps.
        if (Objects.First<QuestDialogueHandler>() is { HasPlayedDialogueThisSession: false } story) story.PlayQuestDialogue();
        FirstRide = GameManager.Instance?.Start(WaitForRide());
    }

    /// <summary>Leaves the player alone for his first steps, before somebody explains more. He may take them in another area.</summary>
    static IEnumerator<Wait> WaitForRide()
    {
        const float firstRideDistance = 12;

        for (Vector3? start = null; IsToRide;)
        {
            yield return Wait.Seconds(0.1f);
            if (SceneLoader.loadingScene || Game.CurrentMountedDino.Alive() is not { } mount) start = null;
            else if (Vector3.Distance(mount.Object.Position, start ??= mount.Object.Position) > firstRideDistance)
            {
                HabitatManager.Instance.TellRide(mount);
                yield break;
            }
        }
    }

    static bool IsToRide => !OversightModel.Instance.PlayerIsBeyondQuest(1, 1);

    Dino BringFirstDino(Rider rider)
    {
        var home = HabitatManager.Instance;
        if (home.InhabitantCount == 0) home.AddDino(firstDino, 1);
        var first = home.GetAllInhabitants()[0];
        first.SetIsSaddled(true);
        var outside = home.MoveOutOfHabitat(first.FacilityEntityID, rider, progressQuest: false, playAsWild: false)!;
        rider.DismountInstant();
        return outside;
    }

    static Vector3 OnGround(Vector3 place) =>
        Terrain.Active is { } land ? place with { Y = land.Object.Position.Y + land.HeightAt(place) } : place;

    static void Put(SceneObject actor, SceneObject place)
    {
        (actor.Position, actor.Rotation) = (OnGround(place.Position), Turn.Yaw(Turn.Angles(place.Rotation).Y));
    }
}

namespace PexloGames;

/// <summary>
/// Brings a new player together with his first dinosaur: a film in the home valley that ends in the saddle. The dinosaur is his before
/// the first picture. Whoever leaves in the middle sees the film again, with the same dinosaur.
/// </summary>
public sealed class FirstMeeting : Component
{
    public const string FIRST_DINO_KEY = "HasMetFirstDino";

    public CharacterData firstDino = null!;
    public TimelineCutscene film = null!;

    /// <summary>Where the two look at each other.</summary>
    public SceneObject dinoPlace = null!, playerPlace = null!;

    Dino? dino { get => field.Alive(); set; }

    // What happens in the film. If it is skipped, all that is still to come happens at once.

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

    protected override void OnCreated() => EnvironmentSceneChanger.OnSceneLoadedPreFadeIn += Begin;

    protected override void OnDestroyed()
    {
        EnvironmentSceneChanger.OnSceneLoadedPreFadeIn -= Begin;
        film.Alive()?.CutsceneFinished -= End;
        film.Alive()?.sequel.Alive()?.CutsceneFinished -= LetRide;
    }

    void Begin(SceneReference scene)
    {
        if (!NetworkRoomInfo.IsStoryRoom || Game.LocalRider is not { } rider) return;
        if (Preferences.Protected.GetBool(FIRST_DINO_KEY))
        {
            // He may have left before his first steps.
            if (!OversightModel.Instance.PlayerIsBeyondQuest(1, 1)) Start(WaitForRide());
            return;
        }

        foreach (var place in new[] { dinoPlace, playerPlace }) place.Position = OnGround(place.Position); // the film looks at them
        dino = BringFirstDino(rider);
        Put(dino.Object, dinoPlace);
        Put(rider.Object, playerPlace);
        dino.animator.SetBool(AnimationManager.EATING, true);
        rider.riderAnim.SetBool(AnimationManager.FORCE_IDLE, true);
        film.CutsceneFinished += End;
        CutsceneSkipper.Instance?.ShowForCutscene(film);
        film.PlayCutscene();
    }

    /// <summary>Whatever was skipped, now he sits in the saddle.</summary>
    void End()
    {
        film.CutsceneFinished -= End;
        Preferences.Protected.SetBool(FIRST_DINO_KEY, true);
        LookUp();
        if (dino is not { } first || Game.LocalRider is not { } rider) return;

        rider.riderAnim.SetBool(AnimationManager.FORCE_IDLE, false);
        if (rider.MountedDino is null) rider.MountInstant(first);
        if (film.sequel.Alive() is { Object.IsActive: true } prologue) prologue.CutsceneFinished += LetRide;
        else LetRide();
    }

    void LetRide()
    {
        if (Objects.First<QuestDialogueHandler>() is { HasPlayedDialogueThisSession: false } story) story.PlayQuestDialogueAfterScene();
        Start(WaitForRide());
    }

    /// <summary>The first steps are the player's own. Somebody else tells him how.</summary>
    static IEnumerator<Wait> WaitForRide()
    {
        const float firstSteps = 12;

        for (Vector3? start = null; ;)
        {
            yield return Wait.Seconds(0.1f);
            if (SceneLoader.loadingScene || Game.CurrentMountedDino.Alive() is not { } mount) start = null;
            else if (Vector3.Distance(mount.Object.Position, start ??= mount.Object.Position) > firstSteps)
            {
                HabitatManager.Instance.TellRide(mount);
                yield break;
            }
        }
    }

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

namespace PexloGames;

/// <summary>Creates the local player's character and places it in every area. It survives when the main scene is loaded again.</summary>
[Order(Created = -60)]
public sealed partial class PlayerSpawner : Component
{
    const float riderHealth = 100, secondsToSeeWhereHeStands = 1;

    static readonly PerGame<PlayerSpawner?> live = new(() => null);

    readonly StorySpawner story = new();
    readonly Dictionary<RoomType, PlayerSpawnPointCollection> spawners;

    public PlayerSpawner() =>
        spawners = new() { [RoomType.Normal] = story, [RoomType.Survival] = new BasicSpawner(), [RoomType.TeamPvP] = new TeamPVPSpawner() };

    public Signal PlayerSpawned { get; } = new();

    /// <summary>Raised after a defeat and after a change of teams.</summary>
    public Signal OnPlayerSentToSpawnPoint { get; } = new();

    public static PlayerSpawner? instance => live.Value.Alive();

    /// <summary>A place where players arrive in this area. Null before there is one.</summary>
    internal static Vector3? Arrival => instance?.GetSpawnPointForMode(useDefault: true)?.Object.Position;
    public JoyPawn? localPlayerJoyPawn { get => field.Alive(); private set; }
    public Rider? localPlayerRiderScript { get => field.Alive(); internal set; }
    public PlayerManager? playerManager { get => field.Alive(); private set; }

    public void AddSpawnPoint(PlayerSpawnPoint spawnPoint) => spawners.GetValueOrDefault(spawnPoint.roomType)?.AddSpawnPoint(spawnPoint);
    public void RemoveSpawnPoint(PlayerSpawnPoint spawnPoint) => spawners.GetValueOrDefault(spawnPoint.roomType)?.RemoveSpawnPoint(spawnPoint);

    public PlayerSpawnPoint? GetSpawnPointForMode(bool useDefault) => spawners.GetValueOrDefault(NetworkRoomInfo.RoomType)?.GetSpawnPoint(useDefault);

    /// <summary>Creates the player's character and returns the object of its pawn.</summary>
    public SceneObject SpawnPlayer()
    {
        // He changed rooms in a match.
        bool waitsForTeam = NetworkRoomInfo.IsTeamPvPRoom && TeamPvPManager.Instance is not { localPlayersTeam: not TeamNumber.none };
        var (position, rotation) = waitsForTeam ? (Vector3.Zero, Quaternion.Identity) : GetPlace(useDefault: false);
        var made = NetInstantiateManager.instance!.NetworkInstantiateObject($"HumanRider ({SavedGender})", position, rotation);
        var manager = made.Get<PlayerManager>()!;
        playerManager = manager;
        localPlayerJoyPawn = manager.joyPawn;
        localPlayerRiderScript = manager.rider;
        manager.humanBattleEntity.Initialize(new DefaultBattleable(new Stats(riderHealth, 0), riderHealth), manager.joyPawn);
        PlayerSpawned.Raise();
        return manager.joyPawn.Object;
    }

    /// <summary>Moves the player to a spawn point of the current area.</summary>
    public void SendPlayerToSpawnPoint()
    {
        if (localPlayerJoyPawn is not { } pawn) return;

        var (position, rotation) = GetPlace(useDefault: false);
        if (pawn.isFlying) pawn.ExitFlying();
        pawn.MoveTo(position);
        pawn.Object.Rotation = rotation;
        GameCamera.Instance.ResetOrbitalRotations();
        localPlayerRiderScript?.MountedDino?.battleEntity.Alive()?.SetStaminaToDefaultAmount();
        OnPlayerSentToSpawnPoint.Raise();
    }

    /// <summary>Places the player in the area that was just loaded: where all arrive, or as near as one can walk to where he was last.</summary>
    public void MovePlayerToSceneSpawnPoint(bool forceUseDefault)
    {
        if (!SceneLoader.loadingScene) KeepPlace();
        var (position, rotation) = GetPlace(forceUseDefault);
        if (!forceUseDefault && story.LastPlace is { } last && SafeGround.Near(last) is { } ground)
            position = PlayerSpawnPoint.GetFreePlace(ground, rotation, radius: 0);
        CheckpointSelectStateStore.UseDefaultSpawnPoint = true;
        PutPlayer(position, rotation);
    }

    /// <summary>A routine for team matches, where the player has no place before he has a team. The caller starts it.</summary>
    public IEnumerator<Wait> MovePlayerToSceneSpawnPointWhenHasTeam(bool forceUseDefault)
    {
        yield return Wait.Until(() => TeamPvPManager.Instance is { localPlayersTeam: not TeamNumber.none });
        MovePlayerToSceneSpawnPoint(forceUseDefault);
    }

    /// <summary>Moves the player to an object and turns him its way. He stands upright even if it is tilted.</summary>
    public void MovePlayerToPosition(SceneObject destination) => PutPlayer(destination.Position, UprightLike(destination));

    /// <summary>The same, or to the nearest place beside it if something or somebody stands there now.</summary>
    public void MovePlayerNear(SceneObject destination) => PutPlayerNear(destination.Position, UprightLike(destination));

    /// <summary>The same for a place at which others may stand. He comes as near to it as they let him.</summary>
    public void MovePlayerBeside(SceneObject destination) =>
        PutPlayer(PlayerSpawnPoint.GetFreePlace(destination.Position, UprightLike(destination), radius: 0), UprightLike(destination));

    /// <summary>Players who arrive at the same moment may be put in the same place, because they do not see each other yet. The later one gives way.</summary>
    public void StepAside(int newcomer = 0)
    {
        if (localPlayerJoyPawn is not { Object.Position: var place } || !StandingRoom.MustPlayerGiveWay(newcomer)) return;

        // All who stand there look the same way afterwards, or their places would cross each other.
        var arrival = Objects.All<PlayerSpawnPoint>().MinBy(point => Vector3.DistanceSquared(point.Object.Position, place));
        var facing = arrival?.Object.Rotation ?? Quaternion.Identity;
        PutPlayer(PlayerSpawnPoint.GetFreePlace(place, facing, radius: 0), facing);
    }

    /// <summary>What was just put up may stand where the player does, and hold him or his mount fast. He goes on beside it.</summary>
    internal void StepOut() => After(Wait.NextFrame, () =>
    {
        if (localPlayerJoyPawn is not { isFlying: false, Object: { Position: var here, Rotation: var facing } } || !StandingRoom.IsPlayerStuck) return;

        PutPlayerNear(here, facing);
    });

    /// <summary>When the line to the others comes back, somebody may turn up right where the player stands.</summary>
    internal void MakeRoomFor(int newcomer) => Start(GiveWayTo(newcomer));

    /// <summary>Whoever reads a page or talks gives way afterwards.</summary>
    IEnumerator<Wait> GiveWayTo(int newcomer)
    {
        yield return Wait.Seconds(secondsToSeeWhereHeStands);
        while (!PlayerScreen.IsPlayerInWorld || DialogueManager.IsAnybodyTalking) yield return Wait.NextFrame;

        bool stands = localPlayerRiderScript is { IsFighting: false, isInTransition: false, targetActionAI.HasTarget: false, joyPawn: { isFlying: false, IsMoving: false } };
        if (stands) StepAside(newcomer);
    }

    void PutPlayerNear(Vector3 wanted, Quaternion facing)
    {
        var (place, turned) = StandingRoom.ForPlayer(wanted).Nearest(wanted, facing);
        PutPlayer(place, turned);
    }

    /// <summary>Puts the player on the ground, and out of any wall.</summary>
    void PutPlayer(Vector3 position, Quaternion rotation)
    {
        if (localPlayerJoyPawn is not { } pawn) return;

        localPlayerRiderScript?.Uproot();
        pawn.Object.Position = position;
        pawn.charController?.Move(Vector3.Zero);
        pawn.MoveTo(pawn.Object.Position);
        pawn.Object.Rotation = rotation;
        pawn.animator.Object.LocalRotation = Quaternion.Identity;
        if (pawn.isFlying) pawn.ExitFlying();
        GameCamera.Instance.ResetOrbitalRotations();
    }

    static Quaternion UprightLike(SceneObject destination) => Turn.Yaw(Turn.Angles(destination.Rotation).Y);

    (Vector3 Position, Quaternion Rotation) GetPlace(bool useDefault) =>
        GetSpawnPointForMode(useDefault) is { } point ? (point.GetSpawnPoint(), point.Object.Rotation) : (Vector3.Zero, Quaternion.Identity);

    /// <summary>The gender of the saved look; male if there is none.</summary>
    static Genders SavedGender =>
        CharacterAppearanceDataSerializer.Deserialize(Preferences.Plain.GetText(NetCharacterAppearanceManager.APPEARANCE_KEY)) is { gender: Genders.Female }
            ? Genders.Female : Genders.Male;

    protected override void OnCreated()
    {
        if (!live.Claim(this)) Objects.Destroy(Object);
    }

    protected override void OnStarted()
    {
        KeepOverLoadsManager.KeepOverLoads(Object);
        Hear(SceneLoader.OnBeginLoadScreen, _ => KeepPlace());
    }

    protected override void OnQuitting()
    {
        if (!SceneLoader.loadingScene) KeepPlace();
    }

    /// <summary>Notes where the player leaves the story in this area. Where he is threatened or was beaten, it is the next place of arrival.</summary>
    void KeepPlace()
    {
        if (!NetworkRoomInfo.IsStoryRoom || localPlayerRiderScript is not { } player) return;

        bool isSafe = !player.IsFighting && GameManager.Instance is not { IsPlayerBeaten: true };
        story.Keep(player.Object.Position, isSafe);
    }
}

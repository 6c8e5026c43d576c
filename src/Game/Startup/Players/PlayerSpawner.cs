namespace PexloGames;

/// <summary>Creates the local player's character and places it in every area. It survives when the main scene is loaded again.</summary>
[Order(Created = -60)]
public sealed partial class PlayerSpawner : Component
{
    const float secondsWithoutAgent = 1, riderHealth = 100;

    static readonly PerGame<PlayerSpawner?> live = new(() => null);

    readonly Dictionary<RoomType, PlayerSpawnPointCollection> spawners = new()
    {
        [RoomType.Normal] = new StorySpawner(), [RoomType.Survival] = new BasicSpawner(), [RoomType.TeamPvP] = new TeamPVPSpawner(),
    };

    public Signal PlayerSpawned { get; } = new();

    /// <summary>Raised after a defeat and after a change of teams.</summary>
    public Signal OnPlayerSentToSpawnPoint { get; } = new();

    public static PlayerSpawner? instance => live.Value.Alive();

    /// <summary>A place where players arrive in this area. Null before there is one.</summary>
    internal static Vector3? Arrival => instance?.GetSpawnPointForMode(useDefault: true)?.GetSpawnPoint();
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
        EndDeeds();
        if (pawn.isFlying) pawn.ExitFlying();
        pawn.MoveTo(position);
        pawn.Object.Rotation = rotation;
        GameCamera.Instance.ResetOrbitalRotations();
        localPlayerRiderScript?.MountedDino?.battleEntity.Alive()?.SetStaminaToDefaultAmount();
        OnPlayerSentToSpawnPoint.Raise();
    }

    /// <summary>Places the player in the area that was just loaded.</summary>
    public void MovePlayerToSceneSpawnPoint(bool forceUseDefault)
    {
        var (position, rotation) = GetPlace(forceUseDefault);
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

    /// <summary>The same for a place at which others may stand. He comes as near to it as they let him.</summary>
    public void MovePlayerBeside(SceneObject destination) =>
        PutPlayer(PlayerSpawnPoint.GetFreePlace(destination.Position, radius: 0), UprightLike(destination));

    /// <summary>Players who arrive at the same moment may be put in the same place, because they do not see each other yet. The later one gives way.</summary>
    public void StepAside()
    {
        if (localPlayerJoyPawn is { Object: var own } && PlayerSpawnPoint.IsTaken(own.Position))
            PutPlayer(PlayerSpawnPoint.GetFreePlace(own.Position, radius: 0), own.Rotation);
    }

    public void EnableNavMeshAgent(bool enable) => localPlayerJoyPawn?.EnableAgent(enable);

    /// <summary>Puts the player on the ground. His agent is switched off for a moment, or it would pull him back to its last position.</summary>
    void PutPlayer(Vector3 position, Quaternion rotation)
    {
        if (localPlayerJoyPawn is not { } pawn) return;

        EndDeeds();
        EnableNavMeshAgent(false);
        pawn.Object.Position = position;
        pawn.Object.Rotation = rotation;
        pawn.animator.Object.LocalRotation = Quaternion.Identity;
        // A pawn that takes off at once must stay without an agent.
        After(Wait.Seconds(secondsWithoutAgent), () => EnableNavMeshAgent(localPlayerJoyPawn is not { isFlying: true }));
        if (pawn.isFlying) pawn.ExitFlying();
        GameCamera.Instance.ResetOrbitalRotations();
    }

    /// <summary>Nobody goes on with his work from elsewhere, or is thrown back to where he was.</summary>
    void EndDeeds()
    {
        if (localPlayerRiderScript is not { } player) return;

        player.targetActionAI.Cancel();
        player.mountingController.EndClimb();
        Toss.EndFlightOf(player.CurrentBattleEntity);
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

    protected override void OnStarted() => KeepOverLoadsManager.KeepOverLoads(Object);
}

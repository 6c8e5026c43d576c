namespace PexloGames;

/// <summary>Creates every dinosaur that stands in a scene or on a page, from its blueprint.</summary>
public static class DinoSpawner
{
    /// <summary>Degrees by which models on pages are turned, so that they look to the left.</summary>
    public const float LooksLeft = 135;

    const int highestPriority = 98;
    const float volumeOnScreens = 0.7f;

    /// <summary>Creates a player's dinosaur that everybody in the room sees. It takes over the owner and the habitat of its body at home.</summary>
    public static Dino SpawnOnline(PlayerDino playerDino, Dino offlineDino, Vector3 position, Quaternion rotation)
    {
        if (offlineDino.dinoBlueprint is { } before)
        {
            playerDino.FacilityEntityID = before.FacilityEntityID;
            playerDino.entityFacilityData = before.entityFacilityData;
        }
        return SpawnOnline(playerDino, offlineDino.Owner, position, rotation);
    }

    /// <summary>Creates a player's dinosaur that everybody in the room sees.</summary>
    public static Dino SpawnOnline(PlayerDino playerDino, Rider? owner, Vector3 position, Quaternion rotation)
    {
        var dino = SpawnOnlineDinoPrefab(playerDino, position, rotation).Get<Dino>()!;
        dino.AssignBlueprint(playerDino, false);
        dino.characterData = playerDino.characterData;
        dino.Owner = owner;
        dino.dinoPositionStatus = Dino.DinoPositionStatus.isInWild;

        var fighter = dino.Object.Get<BattleEntity>()!;
        fighter.Initialize(playerDino, dino, owner?.joyPawn);
        fighter.OnHealthChanged.Add(playerDino.Save);
        dino.ToggleSaddle();
        FollowEvolution(dino, playerDino);
        return dino;
    }

    /// <summary>Creates a player's dinosaur that stays at home, where other players do not see it.</summary>
    public static Dino SpawnOfflinePlayerDino(DinoBlueprint dinoBlueprint, Rider? rider, SceneObject? parent = null,
        Vector3 localPosition = default, Quaternion? localRotation = null, bool worldPositionStays = false) =>
        SpawnAIDino(dinoBlueprint, parent, localPosition, localRotation ?? Quaternion.Identity, worldPositionStays, isOwnedByPlayer: true);

    /// <summary>Creates a dinosaur that moves by its AI. Other players do not see it.</summary>
    public static Dino SpawnAIDino(DinoBlueprint dinoBlueprint, SceneObject? parent, Vector3 localPosition, Quaternion localRotation, bool worldPositionStays,
        bool isOwnedByPlayer)
    {
        var dino = SpawnOfflineDinoPrefab(dinoBlueprint, parent, localPosition, localRotation, worldPositionStays);
        InitializeAIDino(dinoBlueprint, dino, isOwnedByPlayer);
        return dino;
    }

    public static void InitializeAIDino(DinoBlueprint dinoBlueprint, Dino dino, bool isOwnedByPlayer)
    {
        dino.AssignBlueprint(dinoBlueprint, true);
        dino.characterData = dinoBlueprint.characterData;
        if (isOwnedByPlayer || dinoBlueprint is PlayerDino) dino.Owner = Game.LocalRider;
        dino.Object.Get<BattleEntity>()!.Initialize(dinoBlueprint, dino, null);
        dino.ToggleSaddle();
        FollowEvolution(dino, dinoBlueprint);

        if (dino.Object.Get<NavAgent>() is not { } agent) return;

        agent.Enabled = true;
        agent.speed = dino.movementProfile.groundMoveSpeed;
        agent.acceleration = dino.movementProfile.characterAcceleration;
        agent.priority = Chance.Range(1, highestPriority);
    }

    /// <summary>Creates a dinosaur without AI or collisions with the world, only to be looked at.</summary>
    public static Dino SpawnDisplayDino(DinoBlueprint dinoBlueprint, SceneObject? parent, Vector3 localPosition, Quaternion localRotation,
        bool worldPositionStays = false, bool showSaddle = false, bool removeColliders = false, bool keepBattleEntity = false)
    {
        var dino = SpawnOfflineDinoPrefab(dinoBlueprint, parent, localPosition, localRotation, worldPositionStays);
        dino.AssignBlueprint(dinoBlueprint, true);
        dino.characterData = dinoBlueprint.characterData;
        dino.ToggleEvolutionGeometry(true);
        dino.Enabled = dino.animator.keepsFooting = false;

        Remove<DinoAI>(dino);
        if (!keepBattleEntity) Remove<BattleEntity>(dino);
        Remove<TargettableDino>(dino);
        Remove<ThreatenedBySound>(dino);
        Remove<SoundListener>(dino);
        Remove<AngleBasedDetection>(dino);
        Remove<ContextWheelInteractable>(dino);
        Remove<MovingSoundMaker>(dino);
        Remove<NavAgent>(dino);
        Remove<SurvivalPlayer>(dino);
        Remove<SinkAndDestroy>(dino);
        Remove<RotateOnIncline>(dino);
        Remove<Splasher>(dino);

        dino.ToggleSaddle(showSaddle);
        if (removeColliders)
            foreach (var collider in dino.Object.GetAllBelow<Collider>(alsoInactive: true).ToArray()) Objects.Destroy(collider);
        return dino;
    }

    /// <summary>Creates a model for the interface. Most pages need no more than <see cref="SpawnOnPage"/>.</summary>
    public static Dino SpawnUIDisplayDino(DinoBlueprint dinoBlueprint, SceneObject? parent = null, Vector3 localPosition = default,
        Quaternion? localRotation = null,
        bool worldPositionStays = false, bool showSaddle = false, bool disableAudioSource = false, bool keepBattleEntity = false)
    {
        var dino = SpawnDisplayDino(
            dinoBlueprint, parent, localPosition, localRotation ?? Quaternion.Identity, worldPositionStays, showSaddle, removeColliders: true,
                keepBattleEntity);
        foreach (var skin in dino.Object.GetAllBelow<SkinnedRenderer>(alsoInactive: true).ToArray())
        {
            if (!skin.Enabled) continue;
            skin.Object.Add<ClippedModel>();
            if (skin.mesh is { } body) Pictures.Prepare(body);
        }
        dino.Object.SetLayer((int)Layers.Widgets, true);

        if (dino.Object.Get<AudioSource>() is not { } voice) return dino;

        if (disableAudioSource) voice.Enabled = false;
        else
        {
            voice.spatialBlend = 0;
            voice.volume = volumeOnScreens;
        }
        return dino;
    }

    /// <summary>Creates a model in the middle of a place on a page. The scale is multiplied with the one that fits the species.</summary>
    /// <param name="yaw">Degrees to the right.</param>
    public static Dino SpawnOnPage(DinoBlueprint blueprint, SceneObject place, float yaw = 0, float scale = 1, bool isSilent = false)
    {
        var dino = SpawnUIDisplayDino(blueprint, place, localRotation: Turn.Yaw(yaw), disableAudioSource: isSilent);
        dino.Object.LocalScale = new(scale * blueprint.characterData.displayModelScale);
        return dino;
    }

    static SceneObject SpawnOnlineDinoPrefab(DinoBlueprint dinoBlueprint, Vector3 position, Quaternion rotation)
    {
        var made = NetInstantiateManager.instance!.NetworkInstantiateObject(dinoBlueprint.PrefabName, position, rotation);
        if (made.Get<NavAgent>() is { } agent) agent.Enabled = true;
        return made;
    }

    /// <summary>Creates a dinosaur that other players do not see.</summary>
    static Dino SpawnOfflineDinoPrefab(DinoBlueprint dinoBlueprint, SceneObject? parent, Vector3 localPosition, Quaternion localRotation,
        bool worldPositionStays)
    {
        var made = Objects.Copy(dinoBlueprint.Prefab, localPosition, localRotation);
        if (parent is not null) made.SetParent(parent, worldPositionStays);

        var dino = made.Get<Dino>()!;
        Remove<CompressedTransformView>(dino);
        Remove<CompressedAnimatorView>(dino);
        Remove<NetView>(dino);
        dino.dinoBlueprint = dinoBlueprint;
        return dino;
    }

    static void FollowEvolution(Dino dino, DinoBlueprint dinoBlueprint)
    {
        dino.Hear(dinoBlueprint.OnEvolutionChanged, dino.ToggleEvolutionGeometry);
        dino.ToggleEvolutionGeometry(true);
    }

    static void Remove<T>(Dino dino) where T : Component => Objects.Destroy(dino.Object.Get<T>());
}

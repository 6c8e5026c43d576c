namespace PexloGames;

/// <summary>The building of a habitat in the base, with the bodies of the dinosaurs that are at home. <see cref="HabitatData"/> holds what is saved.</summary>
public sealed partial class Habitat : Component, IDinoHome
{
    public const float SELL_VALUE_PERCENT = 0.5f;

    const float sinkSeconds = 3, secondsToLeave = 4, dustSeconds = 10, shakeStrength = 0.2f, secondsToComeFree = 2, yardRadius = 16;

    /// <summary>One model for each level.</summary>
    public SceneObject?[] habitatLevelModels = [];
    /// <summary>How far the model of each level sinks when the habitat is demolished.</summary>
    public float[] habitatHeights = [];
    /// <summary>The place of the sign at the entrance.</summary>
    public SceneObject habitatEntranceParent = null!;
    public HabitatUpgrades upgradeRecipes = null!;
    public SpawnArea spawnArea = null!;
    public Collider? cameraConfineVolume;
    /// <summary>Particles that show during an upgrade.</summary>
    public SceneObject? upgradeEmission;
    public Template? demolishParticleEffectPrefab;

    /// <summary>Only the bodies in the yard. The facility knows who lives here, and who of them is outside.</summary>
    readonly List<Dino> dinos = [];

    IFacility habitatFacility = null!;

    public Signal HabitatUpgraded { get; } = new();
    public Signal<Dino> OnDinoAdded { get; } = new();
    public Signal<Dino> OnDinoRemoved { get; } = new();
    public Signal<Habitat> OnDemolishAnimationFinished { get; } = new();

    public HabitatData habitatData { get; private set; } = null!;
    public BuildableHabitatNode? habitatBuildNode { get => field.Alive(); private set; }
    public int habitatID => habitatData.habitatID;
    public HabitatClass habitatClass => habitatData.habitatClass;
    public HabitatLevel habitatLevel => habitatData.habitatLevel;

    /// <summary>In the order in which they moved in.</summary>
    public IReadOnlyList<Dino> Dinos => dinos;
    public SpawnArea Yard => spawnArea;

    public bool IsUpgrading => habitatData.IsUpgrading;
    public bool IsEmpty => habitatData.InhabitantCount == 0;
    /// <summary>True if no dinosaur is outside.</summary>
    public bool AllDinosInHabitat => habitatData.IsEverybodyHome;
    /// <summary>The holding pen must have room for all dinosaurs, or some would be lost.</summary>
    public bool CanDestroyHabitat => AllDinosInHabitat && (dinos.Count == 0 || PenManager.Instance?.FreePlaces >= dinos.Count);

    public void Initialize(IFacility habitatFacility, BuildableHabitatNode node, HabitatData habitatData)
    {
        this.habitatFacility = habitatFacility;
        this.habitatData = habitatData;
        Hear(habitatData.UpgradeTimerFinished, UpgradeHabitat);
        upgradeEmission.Alive()?.ActiveSelf = IsUpgrading;
        habitatBuildNode = node;
        node.CreateHabitatEntranceSign(habitatEntranceParent);
        UpdateHabitatModel();
        foreach (var dino in habitatData.Characters)
            if (habitatFacility.GetEntityIsPresent(dino)) HabitatManager.Instance.SpawnDinoInHabitat(dino, this);
    }

    public void UpdateHabitatModel()
    {
        for (int level = 0; level < habitatLevelModels.Length; level++) habitatLevelModels[level].Alive()?.ActiveSelf = level == (int)habitatLevel;
        After(Wait.Seconds(secondsToComeFree), LeadOutWhoIsStuck);
    }

    public void AddDino(Dino dino)
    {
        dinos.Add(dino);
        dinos.Sort((a, b) => PlaceOf(a).CompareTo(PlaceOf(b)));
        OnDinoAdded.Raise(dino);
    }

    public Dino? GetDino(int dinoID)
    {
        if (dinos.Find(dino => dino.dinoBlueprint!.FacilityEntityID == dinoID) is { } found) return found;

        Debug.Log("Habitat did not have target dino!");
        return null;
    }

    /// <summary>Takes a dinosaur's body out of the yard. The dinosaur still lives here.</summary>
    public void RemoveDino(Dino dino) => dinos.Remove(dino);

    public void DeleteDino(Dino dino)
    {
        RemoveDino(dino);
        OnDinoRemoved.Raise(dino); // before RemoveEntity takes its ID away
        habitatFacility.RemoveEntity(dino.dinoBlueprint!);
    }
    public bool IsHabitatAbleToUpgrade() => habitatData.IsHabitatAbleToUpgrade();

    /// <summary>Half of the gold that the building and its upgrades cost.</summary>
    public int GetHabitatValue()
    {
        int spent = CraftingData.Instance?.Recipes.GetHabitatRecipe(habitatClass)?.GoldCost ?? 0;
        int paidUpgrades = (int)habitatLevel + (IsUpgrading ? 1 : 0);
        for (int level = 0; level < paidUpgrades; level++) spent += upgradeRecipes.GetUpgradeRecipe(habitatClass, level)?.GoldCost ?? 0;
        return (int)(spent * SELL_VALUE_PERCENT);
    }

    public void BeginUpgradingHabitat()
    {
        habitatData.StartUpgradeTimer();
        upgradeEmission.Alive()?.ActiveSelf = true;
    }

    /// <summary>Moves the dinosaurs to the holding pen and demolishes the habitat. Afterwards its place is free.</summary>
    public void DestroyHabitat()
    {
        if (!CanDestroyHabitat)
        {
            Debug.Log("Cannot destroy the habitat at this time");
            return;
        }
        float depth = habitatHeights.ElementAtOrDefault((int)habitatLevel);
        TransferDinosToPen();
        PlayDemolishAnimation(depth);
        habitatBuildNode?.ResetBuildableNodeStatus();
    }

    void UpgradeHabitat()
    {
        UpdateHabitatModel();
        upgradeEmission.Alive()?.ActiveSelf = false;
        HabitatUpgraded.Raise();
    }

    /// <summary>A large mount may not get out from between the new walls. Its rider goes on outside the gate.</summary>
    void LeadOutWhoIsStuck()
    {
        if (Game.LocalRider is not { MountedDino.Object: var mount, joyPawn: { isFlying: false } pawn } || mount.Get<CapsuleCollider>() is not { isLying: true } body
            || Vector3.Distance(mount.Position, Object.Position) > yardRadius || LongBody.KeepOut(pawn.Object, body, Vector3.Zero).WayOut == Vector3.Zero)
            return;

        var gate = habitatEntranceParent.Position;
        if (SafeGround.Near(gate + (gate - Object.Position).x0z().Normalised() * Footprint.Of(mount).Length) is not { } outside) return;

        var (place, turned) = StandingRoom.ForPlayer(outside).Nearest(outside, pawn.Object.Rotation);
        pawn.MoveTo(place);
        pawn.Object.Rotation = turned;
    }

    int PlaceOf(Dino dino) => dino.dinoBlueprint!.entityFacilityData.GetValueOrDefault(habitatFacility)?.FacilitySlotIndex ?? int.MaxValue;

    void TransferDinosToPen()
    {
        foreach (var dino in dinos) PenManager.Instance?.AddToPen(dino);
        dinos.Clear();
        habitatData.HabitatDestroyed();
    }

    void PlayDemolishAnimation(float depth)
    {
        SoundManager.Instance?.PlayOnce(HabitatManager.Instance.habitatDestroyedClip, 1);
        if (demolishParticleEffectPrefab is not null)
            Objects.Destroy(Objects.Copy(demolishParticleEffectPrefab, Object.Position, Quaternion.Identity), dustSeconds);
        Object.MoveLocalYTo(Object.LocalPosition.Y - depth, sinkSeconds);
        Object.ShakeRotation(sinkSeconds, shakeStrength, fadesOut: false);
        Objects.Destroy(Object, secondsToLeave);
        After(Wait.Seconds(sinkSeconds), () => OnDemolishAnimationFinished.Raise(this));
    }
}

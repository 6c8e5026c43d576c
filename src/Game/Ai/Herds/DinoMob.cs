using static PexloGames.CharacterDataList;

namespace PexloGames;

/// <summary>A herd of wild dinosaurs. They exist while the player is near, and those that die or are tamed are replaced.</summary>
public sealed partial class DinoMob : Component, IDinoSpawner
{
    const int levelsPerEvolution = 10, placesForNewcomer = 6, placesTried = 30;
    const float roomForPlayer = 14, seenWithin = 60;

    public SpawnArea spawnArea = null!;

    /// <summary>True if its dinosaurs carry riders.</summary>
    public bool riddenByNPC;
    public string npcCharacterAppearanceProfileName = "";

    /// <summary>If it is not set, the list of the area is used.</summary>
    public DinoRuntimeSet? dinoRuntimeSet;
    public int m_totalDinos = 1;
    public float m_spawnDelaySeconds;

    /// <summary>If false, the evolution depends on the level.</summary>
    public bool useCustomeEvolution;
    public int evolution = 1;

    public DinosaurIDs[] dinoIdsToSpawn = [];

    /// <summary>If false, the strength range is used.</summary>
    public bool UseLevel = true;
    /// <summary>The upper end is exclusive.</summary>
    public Vector2 levelRange = Vector2.One;
    public Vector2 strengthRange = Vector2.One;
    public float maxWanderDistance = 15;

    /// <summary>True if they ignore the player and only strike back.</summary>
    public bool isMeek;

    /// <summary>So many of a herd with riders carry none, for whoever would like to tame one.</summary>
    public int riderless;

    readonly List<Member> members = [];
    bool dinosAreSpawned, hasPlayerLeft;

    /// <summary>A member's kind and level. Members are kept while the player is away.</summary>
    public readonly record struct Member(CharacterData Species, int Level);

    public List<Dino> CurrentDinos { get; } = [];

    /// <summary>True while the player is near enough for its members to exist.</summary>
    public bool IsNear => dinosAreSpawned;
    public SpawnArea SpawnArea => spawnArea;
    public bool RiddenByNPC => riddenByNPC;
    public List<Species> DinosThatCanSpawn => [.. dinoIdsToSpawn.Select(id => CharacterDataContainer.GetCharacterData((int)id).species)];

    /// <summary>Also stops members that were still to be created.</summary>
    public void ClearDinos()
    {
        StopAll();
        if (dinosAreSpawned && Enabled) Object.Get<FarHerd>()?.TakeOver(CurrentDinos);
        foreach (var dino in CurrentDinos) dino.Alive()?.Dismiss();
        CurrentDinos.Clear();
        dinosAreSpawned = hasPlayerLeft = false;
    }

    public void ClearDinosAndDisable()
    {
        ClearDinos();
        Enabled = false;
    }

    /// <summary>Creates the next member where the player has seen its distant copy graze, unless he has just arrived on that very spot.</summary>
    public void SpawnDino()
    {
        if (Object.Get<FarHerd>()?.GiveWay(CurrentDinos.Count) is { } seen && !IsPlayerAt(seen.Position)) SpawnDinoAt(seen.Position, seen.Rotation);
        else SpawnNewDinoAt(FindPlace());
    }

    /// <summary>Returns the same member each time until it has died or was tamed.</summary>
    public Member GetMember(int place)
    {
        while (members.Count <= place) members.Add(ChooseMember());
        return members[place];
    }

    public int EvolutionAt(int level) => useCustomeEvolution ? evolution : (level + levelsPerEvolution - 1) / levelsPerEvolution;

    void SpawnNewDinoAt((Vector3 Place, Quaternion Turned) choice) => SpawnDinoAt(choice.Place, choice.Turned).Object.Add<Arrival>();

    /// <summary>For the next member.</summary>
    (Vector3 Place, Quaternion Turned) FindPlace() => FindPlace(StandingRoom.ForNew(GetMember(CurrentDinos.Count).Species, Object.Position));

    /// <summary>Where a member touches nobody, as far as there is such a place.</summary>
    /// <param name="best">Taken if there is room.</param>
    internal (Vector3 Place, Quaternion Turned) FindPlace(StandingRoom room, (Vector3 Place, Quaternion Turned)? best = null)
    {
        var anywhere = Enumerable.Range(0, placesTried).Select(_ => (GetRandomSpawnPoint(), Turn.Yaw(Chance.Range(0, 360))));
        return room.FirstFree(best is { } wanted ? anywhere.Prepend(wanted) : anywhere);
    }

    Dino SpawnDinoAt(Vector3 place, Quaternion rotation)
    {
        var (species, level) = GetMember(CurrentDinos.Count);
        var dino = Put(DinoBlueprint.CreateDinoBlueprint(species, level, EvolutionAt(level), -1, storyAIDino: true), place, rotation);
        dino.AI!.WanderRadius = maxWanderDistance;
        dino.Object.Get<ThreatCreatureProperties>()?.isMeek = isMeek;
        Hear(dino.OnDeath, ReplaceDinoAfterTime);
        Hear(dino.OnDeath, FoodRewarder.Instance.RewardFood);
        Hear(dino.OnDinoTamed, ReplaceDinoAfterTime);
        if (riddenByNPC && CurrentDinos.Count(static other => !other.NPCRidden) >= riderless) SpawnNPC()?.MountDino(dino);
        CurrentDinos.Add(dino);
        Enlist(dino);
        return dino;
    }

    Member ChooseMember()
    {
        var species = CharacterDataContainer.GetCharacterData((int)dinoIdsToSpawn[Chance.Range(0, dinoIdsToSpawn.Length)]);
        return new(species, UseLevel
            ? Chance.Range((int)levelRange.X, (int)levelRange.Y)
            : StrengthCalculator.CalculateLevelFromStrength(Chance.Range(strengthRange.X, strengthRange.Y), species.strengthIndex));
    }

    public Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, int dinoLevel) =>
        SpawnDinoIntoMob(dinoBreed, dinoLevel, evolutionLevel, isDisplayDino: false);

    /// <summary>Adds a dinosaur to the herd that is not replaced when it dies.</summary>
    public Dino SpawnDinoIntoMob(CharacterData dinoToSpawn, int dinoLevel, int evolutionLevel, bool isDisplayDino)
    {
        var blueprint = DinoBlueprint.CreateDinoBlueprint(dinoToSpawn, dinoLevel, evolutionLevel, -1, storyAIDino: true);
        var dino = isDisplayDino
            ? DinoSpawner.SpawnDisplayDino(blueprint, Object, GetRandomSpawnPoint(), Quaternion.Identity, worldPositionStays: true)
            : Put(blueprint, GetRandomSpawnPoint(), Quaternion.Identity);
        Enlist(dino);
        return dino;
    }

    /// <summary>Rather a place to which the player can ride than the top of a rock, and not where he stands.</summary>
    public Vector3 GetRandomSpawnPoint()
    {
        spawnArea.FindValidSpawnPoint(out var point);
        for (int i = 1; i < placesTried && (IsPlayerAt(point) || !SafeGround.CanWalkTo(point)); i++) spawnArea.FindValidSpawnPoint(out point);
        return point;
    }

    /// <summary>True if two large dinosaurs would touch.</summary>
    static bool IsPlayerAt(Vector3 place) => Game.LocalRider is { } player && Vector3.Distance(player.Object.Position, place) < roomForPlayer;

    public void ReplaceDinoAfterTime(Dino dino)
    {
        int place = CurrentDinos.IndexOf(dino);
        if (place >= 0)
        {
            CurrentDinos.RemoveAt(place);
            members.RemoveAt(place);
        }
        Unhear(dino.OnDeath, ReplaceDinoAfterTime);
        Unhear(dino.OnDinoTamed, ReplaceDinoAfterTime);
        After(Wait.Seconds(m_spawnDelaySeconds), SpawnReplacement);
        TellQuests();
    }

    /// <summary>A replacement appears at the place that is farthest from the player.</summary>
    void SpawnReplacement()
    {
        var player = Game.LocalRider?.Object.Position ?? Object.Position;
        SpawnNewDinoAt(Enumerable.Range(0, placesForNewcomer).Select(_ => FindPlace()).MaxBy(choice => Vector3.DistanceSquared(choice.Place, player)));
        TellQuests();
    }

    public NPC? SpawnNPC()
    {
        if (OnlyLook is { } look) return NPCSpawner.Instance.SpawnNPC(look);

        var looks = CharacterScriptableManager.Instance.characterAppearanceDict;
        if (npcCharacterAppearanceProfileName != "")
            return NPCSpawner.Instance.SpawnNPC((CharacterAppearanceProfile)looks[npcCharacterAppearanceProfileName]);

        Debug.Log("You didn't assign the data for the NPC you wanted to be riding the dino");
        return null;
    }

    partial CharacterAppearanceSO? OnlyLook { get; }

    protected override void OnCreated()
    {
        dinoRuntimeSet ??= Object.GetAbove<Area>()?.DinoRuntimeSet;
        if (GameManager.Instance is null) Enabled = false;
        if (!Enabled) return;

        // Loads the templates with the area, so that the game does not stutter when the player comes near.
        foreach (var id in dinoIdsToSpawn) _ = CharacterDataContainer.GetCharacterData((int)id).prefab.Original;
    }

    protected override void OnDestroyed()
    {
        foreach (var dino in CurrentDinos) dinoRuntimeSet?.Remove(dino);
    }

    protected override void Tick()
    {
        if (!hasPlayerLeft || CurrentDinos.Exists(IsWithPlayer)) return;

        ClearDinos();
        TellQuests();
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (IsLocalPlayer(other)) hasPlayerLeft = false;
        if (!NetworkRoomInfo.IsStoryRoom || dinosAreSpawned)
        {
            Object.ActiveSelf = NetworkRoomInfo.IsStoryRoom;
            return;
        }
        if (IsLocalPlayer(other) && Enabled) Start(Arrive());
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (NetworkRoomInfo.IsStoryRoom && dinosAreSpawned && IsLocalPlayer(other)) hasPlayerLeft = true;
    }

    /// <summary>True for one that has run out of the circle with him. He would see it vanish.</summary>
    static bool IsWithPlayer(Dino dino) =>
        dino.IsAlive && Game.LocalRider is { } player && Vector3.Distance(player.Object.Position, dino.Object.Position) < seenWithin;

    /// <summary>They come one a frame, because a whole herd at once would hold up the picture. Nobody sees it: they take the places of the distant ones.</summary>
    IEnumerator<Wait> Arrive()
    {
        dinosAreSpawned = true;
        for (int i = 0; i < m_totalDinos; i++)
        {
            SpawnDino();
            yield return Wait.NextFrame;
        }
        TellQuests();
    }

    bool IsLocalPlayer(Collider other) => Object.IsActive && other.Object.Layer == (int)Layers.Players && other.Object.GetAbove<NetView>()?.IsMine == true;

    /// <summary>Quests may lead to the nearest herd or dinosaur, so they have to update.</summary>
    static void TellQuests() => OversightModel.Instance.StoryQuestController.RaiseUpdateQuestDestination();

    Dino Put(DinoBlueprint blueprint, Vector3 place, Quaternion rotation) =>
        DinoSpawner.SpawnAIDino(blueprint, Object, place, rotation, worldPositionStays: true, isOwnedByPlayer: false);

    void Enlist(Dino dino)
    {
        if (dinoRuntimeSet is { } set) dino.SetDinoList(set);
        else Debug.Log("You need to assign the DinoRuntimeSet to this DinoMob so we can add it to the list");
    }
}

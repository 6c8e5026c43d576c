namespace PexloGames;

/// <summary>Manages the holding pen, where captured dinosaurs wait for a habitat. After a while they escape.</summary>
public sealed class PenManager : Component
{
    public const float minutesToEscape = 50;

    const string facilityKey = "PenFacility_", timerKey = "PenTimer_0", lastVisitKey = "PenLastStart";
    const int MAX_SLOTS = 10;
    const float fullHeal = 10000, secondsToCount = 0.5f;

    sealed record Stay(DateTime Escape)
    {
        /// <summary>The timer behind the sign over the dinosaur. Null while the pen is not loaded.</summary>
        public TimeDelay? Wait { get => field.Alive(); set; }
    }

    static readonly PerGame<PenManager?> instance = new(() => null);

    /// <summary>When each dinosaur escapes. The facility knows which dinosaurs are here.</summary>
    readonly Dictionary<PlayerDino, Stay> stays = [];

    /// <summary>Those that have just run away. If the player was elsewhere for long, they are many.</summary>
    readonly List<CharacterData> escaped = [];

    DefaultFacility penFacility = null!;

    public static PenManager? Instance => instance.Value.Alive();

    public PenUIManager? penUIManager { get => field.Alive(); set; }

    /// <summary>Null while the base is not loaded.</summary>
    public Pen? pen { get => field.Alive(); private set; }
    public bool Initialized { get; private set; }

    /// <summary>Those that wait for a habitat.</summary>
    public IEnumerable<PlayerDino> Waiting => stays.Keys;

    public int FreePlaces => MAX_SLOTS - penFacility.EntityCount();

    /// <summary>In the order in which they came.</summary>
    PlayerDino[] Inmates => [.. penFacility.EntitySlotDataLists.SelectMany(static slot => slot).Select(static entry => (PlayerDino)entry.OccupyingEntity)];

    public void Initialize(IFacilityManager facilityManager)
    {
        if (Initialized) return;

        Initialized = true;
        penFacility = new DefaultFacility(facilityKey, MAX_SLOTS, facilityManager, new PlayerCharacterFacilityEntityConstructionStrategy());
        var escapes = PreferencesUtility.GetDateTimeArray(timerKey);
        foreach (var (i, dino) in Inmates.Index())
            if (HabitatManager.Instance.GetHomeOf(dino) < 0) stays[dino] = new(EscapeOf(i < escapes.Length ? escapes[i] : null));
            else penFacility.RemoveEntity(dino); // old saves may list a dinosaur in the pen and in a habitat
        if (stays.Count > 0 || escapes.Length > 0) SetPenTimers();
    }

    /// <summary>Called when the base is loaded.</summary>
    public void InitializePen(Pen penToInitialize)
    {
        pen = penToInitialize;
        if (LastVisit is not { } last || last < TimeProvider.Now) PreferencesUtility.SaveDateTime(lastVisitKey, TimeProvider.Now);
        foreach (var dino in Inmates) Show(DinoSpawner.SpawnOfflinePlayerDino(dino, Game.LocalRider), stays[dino], penToInitialize);
    }

    /// <summary>Called when the base is unloaded. A dinosaur whose time runs out meanwhile escapes when the player returns.</summary>
    public void ClearPen()
    {
        pen = null;
        foreach (var stay in stays.Values) stay.Wait?.StopTimer();
    }

    public bool IsSpaceInPen() => FreePlaces > 0;

    /// <summary>True if a dinosaur of this kind is in the pen.</summary>
    public bool Holds(CharacterData kind) => stays.Keys.Any(dino => dino.characterData == kind);

    /// <summary>True if one of this species waits for a home, or any at all.</summary>
    public bool HoldsAny(Species? species = null) => species is { } wanted ? HoldsOneOf(wanted) : stays.Count > 0;
    bool HoldsOneOf(Species species) => stays.Keys.Any(dino => dino.characterData.species == species);

    public bool HoldsBeside(Dino dino) => stays.Keys.Any(other => other != dino.dinoBlueprint);

    /// <summary>Heals the dinosaur and puts it into the pen. If the base is not loaded, only its record is kept.</summary>
    public void AddToPen(Dino dino)
    {
        if (StayOf(dino) is null && !IsSpaceInPen())
        {
            Debug.LogError($"No space in pen, reached pen limit: {MAX_SLOTS}. Need to implement handling this case");
            return;
        }
        var stay = Admit(dino); // the time while the player was asked where it goes does not count
        dino.battleEntity?.ApplyHealing(fullHeal, showParticleAndSound: true, sendPvPUpdate: false);
        if (pen is { } place) Show(dino, stay, place);
        else dino.DestroyDino();
    }

    /// <summary>Registers the dinosaur without moving its body. That works even if the pen is full, so that no dinosaur is lost.</summary>
    public void Register(Dino dino) => Admit(dino);

    /// <summary>Removes a dinosaur that moved, was sold or escaped. Does nothing to the pen if the dinosaur is not in it.</summary>
    public void RemoveCharacterInPen(Dino dino, bool destroyDino)
    {
        if (dino.dinoBlueprint is PlayerDino record && stays.Remove(record, out var stay))
        {
            penFacility.RemoveEntity(record);
            SetPenTimers();
            pen?.RemoveFromPen(dino);
            stay.Wait?.StopTimer();
            if (dino.penDinoTimerHUD is { } timer) Objects.Destroy(timer);
        }
        if (destroyDino) dino.DestroyDino();
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this)) Objects.Destroy(this);
    }

    /// <summary>When the player last came to the base.</summary>
    static DateTime? LastVisit => PreferencesUtility.GetDateTime(lastVisitKey);

    /// <summary>
    /// The time of a saved escape. If it lies before the last visit, the machine's clock was behind when it was saved, because the dinosaur
    /// would have escaped then. Its wait begins again.
    /// </summary>
    static DateTime EscapeOf(DateTime? stored) =>
        TimeProvider.EndOf(LastVisit is { } last && last < TimeProvider.Now && stored < last ? null : stored, minutesToEscape);

    static DateTime NextEscape => TimeProvider.Now.AddMinutes(minutesToEscape);

    Stay? StayOf(Dino dino) => dino.dinoBlueprint is PlayerDino record ? stays.GetValueOrDefault(record) : null;

    Stay Admit(Dino dino)
    {
        var stay = stays[dino.Settle(penFacility, 0)] = new(NextEscape);
        SetPenTimers();
        return stay;
    }

    /// <summary>Creates the dinosaur's body in the pen, with its remaining time above it.</summary>
    void Show(Dino dino, Stay stay, Pen place)
    {
        place.AddToPen(dino);
        var wait = TimeDelaySpawner.Instance.SpawnTimeDelay("PenDinoTimeDelay", stay.Escape, minutesToEscape, () => LetEscape(dino));
        stay.Wait = wait;
        dino.penDinoTimerHUD = PenUIManager.ShowTimeOver(dino, wait);
    }

    void LetEscape(Dino dino)
    {
        escaped.Add(dino.characterData);
        if (escaped.Count == 1) After(Wait.Seconds(secondsToCount), TellOfEscapes);
        RemoveCharacterInPen(dino, destroyDino: true);
    }

    void TellOfEscapes()
    {
        Tell.News(escaped is [var only] ? Terms.Say("One {DINO} got tired of waiting in your pen and has escaped!", ("DINO", Terms.Say(only.Name)))
            : Terms.Say("{AMOUNT} dinosaurs have escaped from your pen!", ("AMOUNT", escaped.Count)));
        escaped.Clear();
    }

    void SetPenTimers()
    {
        PreferencesUtility.SetDateTimeArray(timerKey, [.. Inmates.Select(dino => stays[dino].Escape)]);
        Preferences.Plain.Save();
    }
}

namespace PexloGames;

/// <summary>Keeps the dinosaurs that were caught until they get a home. Each waits for fifty minutes; then it is gone.</summary>
public sealed class PenManager : Component
{
    const string facilityKey = "PenFacility_", timerKey = "PenTimer_0", lastStartKey = "PenLastStart", overlayPath = "Habitat/UI-PenTimerOverlay";
    const int MAX_SLOTS = 10;
    const float defaultTimeToWaitInMin = 50, healsAny = 10000;

    sealed record Stay(DateTime Escape)
    {
        /// <summary>What its sign counts down. Null while the pen is not loaded.</summary>
        public TimeDelay? Wait { get => field.Alive(); set; }
    }

    static readonly PerGame<PenManager?> instance = new(() => null);

    /// <summary>How long each of them stays. Who is here, the facility knows.</summary>
    readonly Dictionary<PlayerDino, Stay> stays = [];

    DefaultFacility penFacility = null!;

    public static PenManager? Instance => instance.Value.Alive();

    public PenUIManager? penUIManager { get => field.Alive(); set; }

    /// <summary>Null while the player is elsewhere.</summary>
    public Pen? pen { get => field.Alive(); private set; }
    public bool Initialized { get; private set; }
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
            else penFacility.RemoveEntity(dino); // older saves may name one in both places
        if (LastStart is not { } last || last < TimeProvider.Now) PreferencesUtility.SaveDateTime(lastStartKey, TimeProvider.Now);
        if (stays.Count > 0 || escapes.Length > 0) SetPenTimers();
    }

    /// <summary>When the home valley has loaded.</summary>
    public void InitializePen(Pen penToInitialize)
    {
        pen = penToInitialize;
        penToInitialize.spawnAreaScript.PointSampleStrategy = HabitatManager.PointSampleStrategy;
        foreach (var dino in Inmates) Show(DinoSpawner.SpawnOfflinePlayerDino(dino, Game.LocalRider), stays[dino], penToInitialize);
    }

    /// <summary>The player has left it. Whose time is up meanwhile escapes when he comes back.</summary>
    public void ClearPen()
    {
        pen = null;
        foreach (var stay in stays.Values) stay.Wait?.StopTimer();
    }

    public bool IsSpaceInPen() => FreePlaces > 0;

    /// <summary>One of that kind waits here for a home.</summary>
    public bool Holds(CharacterData kind) => stays.Keys.Any(dino => dino.characterData == kind);

    /// <summary>Whoever comes is well again. While nobody is in the base it waits there without a body.</summary>
    public void AddToPen(Dino dino)
    {
        if (StayOf(dino) is null && !IsSpaceInPen())
        {
            Debug.LogError($"No space in pen, reached pen limit: {MAX_SLOTS}. Need to implement handling this case");
            return;
        }
        var stay = StayOf(dino) ?? Admit(dino);
        dino.battleEntity?.ApplyHealing(healsAny, showParticleAndSound: true, sendPvPUpdate: false);
        if (pen is { } place) Show(dino, stay, place);
        else dino.DestroyDino();
    }

    /// <summary>It belongs here from now on, wherever it stands. One more than there are places, rather than that a dinosaur gets lost.</summary>
    public void Register(Dino dino) => Admit(dino);

    /// <summary>It has a home, was sold or got away. Nothing is changed for one that is not here.</summary>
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

    static DateTime? LastStart => PreferencesUtility.GetDateTime(lastStartKey);

    /// <summary>
    /// Who was due long before the player was last here would have gone then: it was caught by a clock that was behind, and its wait
    /// begins anew.
    /// </summary>
    static DateTime EscapeOf(DateTime? stored) =>
        TimeProvider.EndOf(LastStart is { } last && last < TimeProvider.Now && stored < last.AddDays(-1) ? null : stored, defaultTimeToWaitInMin);

    static DateTime NextEscape => TimeProvider.Now.AddMinutes(defaultTimeToWaitInMin);

    Stay? StayOf(Dino dino) => dino.dinoBlueprint is PlayerDino record ? stays.GetValueOrDefault(record) : null;

    Stay Admit(Dino dino)
    {
        var stay = stays[dino.Settle(penFacility, 0)] = new(NextEscape);
        SetPenTimers();
        return stay;
    }

    /// <summary>Over it hangs how long it will still wait.</summary>
    void Show(Dino dino, Stay stay, Pen place)
    {
        place.AddToPen(dino);
        var wait = TimeDelaySpawner.Instance.SpawnTimeDelay("PenDinoTimeDelay", stay.Escape, defaultTimeToWaitInMin, () => LetEscape(dino));
        stay.Wait = wait;
        if (MainSceneUIManager.Instance?.uiOverlayDisplayer is not { } displayer) return;

        var timer = displayer.SpawnUIOverlayForTransform(dino.contextWheelNode.Alive() ?? dino.Object, Assets.Template(overlayPath)!, null, 0);
        timer.Object.GetBelow<TimeDelayUI>(alsoInactive: true)!.SetTimeDelay(wait);
        dino.penDinoTimerHUD = timer.Object;
    }

    void LetEscape(Dino dino)
    {
        UIFramework.Instance?.ShowNews(Terms.Say("DinoEscaped", ("DINO", Terms.Say(dino.characterData.Name))));
        RemoveCharacterInPen(dino, destroyDino: true);
    }

    void SetPenTimers()
    {
        PreferencesUtility.SetDateTimeArray(timerKey, [.. Inmates.Select(dino => stays[dino].Escape)]);
        Preferences.Plain.Save();
    }
}

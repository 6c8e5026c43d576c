namespace PexloGames;

/// <summary>Keeps the dinosaurs that were caught until they get a home. Each waits for fifty minutes; then it is gone.</summary>
public sealed class PenManager : Component
{
    const string facilityKey = "PenFacility_", timerKey = "PenTimer_0", lastStartKey = "PenLastStart", overlayPath = "Habitat/UI-PenTimerOverlay";
    const int MAX_SLOTS = 10;
    const float defaultTimeToWaitInMin = 50;

    sealed record Inmate(PlayerDino Dino, DateTime Escape)
    {
        /// <summary>Only while it stands in the base.</summary>
        public TimeDelay? Wait { get => field.Alive(); set; }
    }

    static readonly PerGame<PenManager?> instance = new(() => null);

    /// <summary>In the order in which they came.</summary>
    readonly List<Inmate> inmates = [];

    DefaultFacility penFacility = null!;

    public static PenManager? Instance => instance.Value.Alive();

    public PenUIManager? penUIManager { get => field.Alive(); set; }

    /// <summary>Null while the player is elsewhere.</summary>
    public Pen? pen { get => field.Alive(); private set; }
    public bool Initialized { get; private set; }
    public int FreePlaces => MAX_SLOTS - inmates.Count;

    public void Initialize(IFacilityManager facilityManager)
    {
        if (Initialized) return;

        Initialized = true;
        penFacility = new DefaultFacility(facilityKey, MAX_SLOTS, facilityManager, new PlayerCharacterFacilityEntityConstructionStrategy());
        var escapes = PreferencesUtility.GetDateTimeArray(timerKey);
        foreach (var entry in penFacility.EntitySlotDataLists.SelectMany(slot => slot))
            inmates.Add(new((PlayerDino)entry.OccupyingEntity, EscapeOf(inmates.Count < escapes.Length ? escapes[inmates.Count] : null)));
        if (LastStart is not { } last || last < TimeProvider.Now) PreferencesUtility.SaveDateTime(lastStartKey, TimeProvider.Now);
        if (inmates.Count > 0) SetPenTimers();
    }

    /// <summary>The base is there.</summary>
    public void InitializePen(Pen penToInitialize)
    {
        pen = penToInitialize;
        penToInitialize.spawnAreaScript.PointSampleStrategy = HabitatManager.PointSampleStrategy;
        foreach (var inmate in inmates) Show(inmate, DinoSpawner.SpawnOfflinePlayerDino(inmate.Dino, Game.LocalRider), penToInitialize);
    }

    /// <summary>The player has left it. Whose time is up meanwhile escapes when he comes back.</summary>
    public void ClearPen()
    {
        pen = null;
        foreach (var inmate in inmates) inmate.Wait?.StopTimer();
    }

    public bool IsSpaceInPen() => FreePlaces > 0;

    /// <summary>While nobody is in the base it waits there without a body.</summary>
    public void AddToPen(Dino dino)
    {
        if (!IsSpaceInPen())
        {
            Debug.LogError($"No space in pen, reached pen limit: {MAX_SLOTS}. Need to implement handling this case");
            return;
        }
        var inmate = new Inmate(dino.Settle(penFacility, 0), NextEscape);
        inmates.Add(inmate);
        SetPenTimers();
        if (pen is { } place) Show(inmate, dino, place);
        else dino.DestroyDino();
    }

    /// <summary>It has a home, was sold or got away. Nothing is changed for one that is not here.</summary>
    public void RemoveCharacterInPen(Dino dino, bool destroyDino)
    {
        if (inmates.Find(inmate => inmate.Dino == dino.dinoBlueprint) is { } found)
        {
            inmates.Remove(found);
            penFacility.RemoveEntity(found.Dino);
            SetPenTimers();
            pen?.RemoveFromPen(dino);
            found.Wait?.StopTimer();
            if (dino.penDinoTimerHUD is { } timer) Objects.Destroy(timer);
        }
        if (destroyDino) dino.DestroyDino();
    }

    protected override void OnCreated()
    {
        if (Instance is null) instance.Value = this;
        else Objects.Destroy(this);
    }

    static DateTime? LastStart => PreferencesUtility.GetDateTime(lastStartKey);

    /// <summary>
    /// Who was due long before the player was last here would have gone then: it was caught by a clock that was behind, and its wait
    /// begins anew.
    /// </summary>
    static DateTime EscapeOf(DateTime? stored) =>
        TimeProvider.EndOf(LastStart is { } last && last < TimeProvider.Now && stored < last.AddDays(-1) ? null : stored, defaultTimeToWaitInMin);

    static DateTime NextEscape => TimeProvider.Now.AddMinutes(defaultTimeToWaitInMin);

    /// <summary>Over it hangs how long it will still wait.</summary>
    void Show(Inmate inmate, Dino dino, Pen place)
    {
        place.AddToPen(dino);
        var wait = TimeDelaySpawner.Instance.SpawnTimeDelay("PenDinoTimeDelay", inmate.Escape, defaultTimeToWaitInMin, () => LetEscape(dino));
        inmate.Wait = wait;
        if (MainSceneUIManager.Instance?.uiOverlayDisplayer is not { } displayer) return;

        var timer = displayer.SpawnUIOverlayForTransform(dino.contextWheelNode.Alive() ?? dino.Object, Assets.Template(overlayPath)!, null, 0);
        timer.Object.GetBelow<TimeDelayUI>(alsoInactive: true)!.SetTimeDelay(wait);
        dino.penDinoTimerHUD = timer.Object;
    }

    void LetEscape(Dino dino)
    {
        UIFramework.Instance?.ShowInfo("DINO", dino.characterData.Name, "DinoEscaped");
        RemoveCharacterInPen(dino, destroyDino: true);
    }

    void SetPenTimers()
    {
        PreferencesUtility.SetDateTimeArray(timerKey, [.. inmates.Select(inmate => inmate.Escape)]);
        Preferences.Plain.Save();
    }
}

namespace PexloGames;

/// <summary>Opens menu wheels over objects that the player clicks. Only one is open at a time.</summary>
public sealed class ContextWheelManager : Component
{
    const float delayBeforeShow = 0.01f;

    static readonly PerGame<ContextWheelManager?> instance = new(() => null);

    public OrderedDictionary<ContextWheelButtonType, Template> contextWheelButtonPrefabDictionary = [];
    public OrderedDictionary<ContextWheelType, ContextWheelDataWrapper> contextWheelDataPool = [];

    readonly Dictionary<ContextWheelType, Routine?> delayDisplayContextWheelRoutineDict = [];

    /// <summary>Raised when a wheel was given a new target.</summary>
    public Signal<ContextWheelUnit> ContextWheelToggled { get; } = new();

    public static ContextWheelManager? Instance => instance.Value.Alive();

    /// <summary>The open wheel over one of the player's dinosaurs, or null.</summary>
    public DinoContextWheelUnit? OpenDinoWheel
    {
        get
        {
            foreach (var wheels in contextWheelDataPool.Values)
                foreach (var unit in wheels.pool)
                    if (unit.Alive() is DinoContextWheelUnit { uIContextWheelHorseSerializable.Showing: true } open) return open;
            return null;
        }
    }

    /// <summary>Opens the wheel of the clicked object, or closes it if it is open. If something that it needs is missing, the player is told.</summary>
    public void ToggleContextWheel(ContextWheelInputWrapper input)
    {
        var type = input.contextWheelType;
        if (contextWheelDataPool.GetValueOrDefault(type)?.pool is not { Length: > 0 } pool)
        {
            Debug.LogWarning($"There is no wheel of the kind {type}", this);
            return;
        }
        if (pool[0].Wheel.needs.RefusePlayer()) return;

        StopDelayShowRoutines(except: type);
        bool isSame = false;
        foreach (var unit in pool)
        {
            if (!unit.CheckSameClick(input)) continue;

            isSame = true;
            unit.Show(); // a page may have opened before it was shown for the first time
        }
        if (isSame) return;

        var next = pool[GetNextSparePointerIndex(type)];
        next.Hide();
        next.InitActions(input);
        delayDisplayContextWheelRoutineDict[type] = After(Wait.RealSeconds(delayBeforeShow), next.ShowUnit);
        ContextWheelToggled.Raise(next);
    }

    public void HideContextWheels(ContextWheelUnit[] units)
    {
        foreach (var unit in units) unit.HideUnit();
    }

    /// <summary>Also those that would open in the next moment.</summary>
    public void HideAll() => StopDelayShowRoutines(except: ContextWheelType.None);

    /// <summary>Uses the copies in turn, so that the one opened longest ago is next.</summary>
    public int GetNextSparePointerIndex(ContextWheelType type)
    {
        var wheels = contextWheelDataPool[type];
        int index = wheels.pointer;
        wheels.pointer = (index + 1) % Math.Max(1, wheels.maxNumberOfContextWheel);
        return index;
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this)) Objects.Destroy(this);
    }

    protected override void OnStarted()
    {
        Hear(MainSceneUIManager.Instance?.OnViewChanged, HideWithView);
        foreach (var wheels in contextWheelDataPool.Values)
            wheels.pool = [.. Enumerable.Range(0, Math.Max(0, wheels.maxNumberOfContextWheel)).Select(_ => MakeUnit(wheels))];
    }

    /// <summary>Pages cover the objects that wheels belong to, so all wheels close.</summary>
    void HideWithView(ViewNames? before, ViewNames? now) => HideAll();

    static ContextWheelUnit MakeUnit(ContextWheelDataWrapper wheels)
    {
        var unit = Interface.AddChild(wheels.uiRoot, wheels.contextWheelPrefab).Get<ContextWheelUnit>()!;
        unit.Hide();
        return unit;
    }

    void StopDelayShowRoutines(ContextWheelType except)
    {
        foreach (var (type, routine) in delayDisplayContextWheelRoutineDict)
        {
            if (type == except) continue;

            Stop(routine);
            HideContextWheels(contextWheelDataPool[type].pool);
        }
    }
}

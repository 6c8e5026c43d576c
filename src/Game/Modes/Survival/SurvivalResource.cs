namespace PexloGames;

/// <summary>Food or water, which decreases with time.</summary>
public sealed class SurvivalResource
{
    /// <summary>The food for a bite at an enemy.</summary>
    public const float FOOD_ON_BASIC_ATTACK = 5;

    readonly float decreasePerTick;
    readonly SurvivalTimer timer;

    /// <param name="interval">Seconds from one decrease to the next.</param>
    public SurvivalResource(string name, float max, float decreasePerTick, float interval)
    {
        Name = name;
        Max = max;
        this.decreasePerTick = decreasePerTick;
        timer = new(interval, OnTick, static () => !DevConsole.SurvivalCountersDisabled, resetOnActivate: false);
        Reset();
    }

    /// <summary>Pickups refer to it by this name.</summary>
    public string Name { get; }
    public float Max { get; }

    /// <summary>From 0 (empty) to the maximum.</summary>
    public float Value { get; set => field = Math.Clamp(value, 0, Max); }

    /// <param name="resetTime">The next decrease is a whole interval away.</param>
    public void Add(float amount, bool resetTime)
    {
        Value += amount;
        if (resetTime) timer.Reset();
    }

    public void OnTick() => Value -= decreasePerTick;
    public void Reset() => Value = Max;
    public void Tick() => timer.Tick();
}

namespace PexloGames;

/// <summary>Calls an action at regular intervals while a condition is true.</summary>
public sealed class SurvivalTimer(float interval, Action onTick, Func<bool> activeWhen, bool resetOnActivate)
{
    float time;
    bool active;

    public void Reset() => time = 0;

    public void Tick()
    {
        bool isActive = activeWhen();
        if (isActive != active && resetOnActivate) time = 0;
        active = isActive;
        if (!active) return;

        time += Time.Delta;
        if (time <= interval) return;

        onTick();
        time = 0;
    }
}

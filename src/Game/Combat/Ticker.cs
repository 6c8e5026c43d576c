namespace PexloGames;

/// <summary>Calls every ten seconds. In a match all games call a fighter's ticks at about the same time.</summary>
public sealed class Ticker(BattleEntity entity)
{
    const float TICK_TIME = 10;

    float nextTick;

    public float LocalTime { get; private set; }

    /// <summary>The next call comes with the next full ten seconds.</summary>
    public void InitLocalTime(float time)
    {
        LocalTime = time;
        nextTick = MathF.Ceiling(time / TICK_TIME) * TICK_TIME;
    }

    public void Tick()
    {
        LocalTime += Time.Delta;
        if (LocalTime <= nextTick) return;

        nextTick = LocalTime + TICK_TIME;
        entity.OnTick();
    }
}

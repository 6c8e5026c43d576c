namespace PexloGames;

/// <summary>Raises an event every ten seconds. In a match all games do so at about the same time.</summary>
public sealed class Ticker(BattleEntity entity)
{
    public const float secondsBetween = 10;

    float nextTick;

    public float LocalTime { get; private set; }

    /// <summary>Sets the time that another game has sent. The next event comes at the next multiple of ten seconds.</summary>
    public void InitLocalTime(float time)
    {
        LocalTime = time;
        nextTick = MathF.Ceiling(time / secondsBetween) * secondsBetween;
    }

    public void Tick()
    {
        LocalTime += Time.Delta;
        if (LocalTime <= nextTick) return;

        nextTick = LocalTime + secondsBetween;
        entity.OnTick();
    }
}

namespace PexloGames;

/// <summary>Raises an event at random intervals. The first one comes at once.</summary>
public sealed class RandomTimer(float min, float max)
{
    double next;

    public bool Update()
    {
        if (Time.SinceStart <= next) return false;

        SetNextTime();
        return true;
    }

    public void SetNextTime() => next = Time.SinceStart + Chance.Range(min, max);
}

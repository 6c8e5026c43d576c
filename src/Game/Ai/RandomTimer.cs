namespace PexloGames;

/// <summary>Goes off again and again, and never quite as expected. The first time it does so at once.</summary>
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

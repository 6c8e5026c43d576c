namespace PexloGames;

/// <summary>The light over a goal. It stays out of films.</summary>
public sealed class GoalLight : Component
{
    ParticleRenderer[]? lights;

    protected override void Tick()
    {
        lights ??= [.. Object.GetAllBelow<ParticleRenderer>()];
        bool shows = !PlayerScreen.IsFilmRunning;
        foreach (var light in lights) light.Enabled = shows;
    }
}

namespace PexloGames;

/// <summary>The light over a goal. It stays out of films.</summary>
public sealed class GoalLight : Component
{
    ParticleRenderer[]? lights;

    protected override void Tick()
    {
        lights ??= [.. Object.GetAllBelow<ParticleRenderer>()];
        bool shows = MainSceneUIManager.Instance is not { CurrentViewName: ViewNames.Cutscene };
        foreach (var light in lights) light.Enabled = shows;
    }
}

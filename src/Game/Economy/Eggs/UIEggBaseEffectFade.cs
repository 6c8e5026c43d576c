namespace PexloGames;

/// <summary>Fades the particles of an egg's stand quickly once it has scrolled out of view to the left.</summary>
public sealed class UIEggBaseEffectFade : Component
{
    const float hurry = 6;

    public float screenFadeXPoint;

    ParticleSystem[] particles = [];
    float[] originAlpha = [];
    float dist;

    protected override void OnCreated()
    {
        particles = [.. Object.GetAllBelow<ParticleSystem>(alsoInactive: true)];
        originAlpha = [.. particles.Select(system => system.main.startColour.colour.A)];
    }

    protected override void Tick()
    {
        dist = Math.Clamp(Object.Position.X - screenFadeXPoint, 0, 1);
        for (int i = 0; i < particles.Length; i++)
        {
            var main = particles[i].main;
            main.startColour.colour = main.startColour.colour.WithAlpha(dist == 0 ? 0 : originAlpha[i]);
            main.simulationSpeed = dist == 0 ? hurry : 1;
        }
    }
}

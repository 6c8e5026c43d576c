namespace Engine;

/// <summary>Updates all particle systems once per frame.</summary>
static class ParticleSteps
{
    internal static void Step()
    {
        foreach (var system in Objects.All<ParticleSystem>())
            if (system.Enabled) system.Step(Time.DeltaOf(system.Object));
    }
}

namespace Engine;

/// <summary>Updates all particle systems once per frame.</summary>
static class ParticleSteps
{
    internal static void Step()
    {
        if (Time.Delta == 0) return;
        foreach (var system in Objects.All<ParticleSystem>())
            if (system.Enabled) system.Step(Time.Delta);
    }
}

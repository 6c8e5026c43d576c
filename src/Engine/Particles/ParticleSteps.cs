namespace Engine;

/// <summary>Advances all particle systems, once per frame.</summary>
[Unfinished("particles")]
static class ParticleSteps
{
    internal static void Step() { }
}

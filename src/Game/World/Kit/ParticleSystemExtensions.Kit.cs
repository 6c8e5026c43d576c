/*
 * Changes settings of particle systems while the game runs. Setters with includeChildren hand
 * their change as a delegate to Change, which applies it to the system itself and, if asked, to
 * those below it. The setters without that parameter touch the given system alone.
 */
namespace PexloGames;

public static partial class ParticleSystemExtensions
{
    public static void SetLoop(this ParticleSystem ps, bool value, bool includeChildren) => Change(ps, includeChildren, system => system.main.loop = value);

    public static void SetStartColor(this ParticleSystem ps, Colour color, bool includeChildren) =>
        Change(ps, includeChildren, system => system.main.startColour = new() { colour = color });

    /// <summary>
    /// Accepts a null or destroyed system and then does nothing.
    /// </summary>
    public static void SetStartColorRandomOfTwo(this ParticleSystem? ps, TwoColors twoColors, bool includeChildren)
    {
        if (ps.Alive() is { } living)
            Change(living, includeChildren, system => system.main.startColour = new() { colour = twoColors.colorMin, to = twoColors.colorMax });
    }

    public static void SetSimulationSpeed(this ParticleSystem ps, int speed) => ps.main.simulationSpeed = speed;
    public static void SetLifeTimeMultiplier(this ParticleSystem ps, float multiplier) => ps.main.startLifetimeMultiplier = multiplier;
    public static void SetDuration(this ParticleSystem ps, float duration) => ps.main.duration = duration;

    static void Change(ParticleSystem ps, bool includeChildren, Action<ParticleSystem> how)
    {
        how(ps);
        if (!includeChildren) return;
        // Inactive systems are changed too, so that they have the new values when they are
        // switched on.
        foreach (var system in ps.Object.GetAllBelow<ParticleSystem>(alsoInactive: true)) how(system);
    }

    /// <summary>
    /// Multiplies the present scale, so calls add up: 2 and then 0.5 leads back to the start.
    /// </summary>
    public static void Scale(this ParticleSystem ps, float scale)
    {
        foreach (var renderer in ps.Object.GetAllBelow<ParticleRenderer>()) renderer.Object.LocalScale *= scale;
    }
}

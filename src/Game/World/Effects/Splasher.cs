namespace PexloGames;

/// <summary>Creates splashes in front of an object that moves through water.</summary>
public sealed partial class Splasher : Component
{
    const float MIN_MOVEMENT_FOR_SPLASH = 0.02f, MIN_TIME_FOR_SPLASH = 0.2f, probeHeight = 3, secondsShown = 1;

    public float frontSplashOffset = 1;

    /// <summary>The layers in which water is searched.</summary>
    public LayerMask splashMask = LayerMask.Of("Targettable", "ClickableButNotTargettable");
    public Template? splashToUse;

    Vector3 previousPosition;
    float movementSinceLastSplash, timeSinceLastSplash;

    public bool InWater { get; private set; }

    protected override void OnEnabled()
    {
        StopAll();
        InWater = false; // it may have been put elsewhere meanwhile
        Start(Probe());
    }

    protected override void Tick()
    {
        timeSinceLastSplash += Time.Delta;
        movementSinceLastSplash += Vector3.DistanceSquared(Object.Position, previousPosition);
        previousPosition = Object.Position;
        if (!InWater || movementSinceLastSplash <= MIN_MOVEMENT_FOR_SPLASH || timeSinceLastSplash <= MIN_TIME_FOR_SPLASH) return;

        movementSinceLastSplash = timeSinceLastSplash = 0;
        if (splashToUse is null || !FindWater(out var surface)) return;
        Objects.Destroy(Objects.Leave(Object, splashToUse, surface.Point + Object.Forward * frontSplashOffset), secondsShown);
    }

    IEnumerator<Wait> Probe()
    {
        yield return Wait.Seconds(1);
        while (true)
        {
            InWater = FindWater(out _);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Whatever else is there, such as the mount below its rider, neither is water nor hides it.</summary>
    bool FindWater(out RayHit surface) =>
        Physics.Ray(Object.Position + Vector3.UnitY * probeHeight, -Vector3.UnitY, out surface, probeHeight, splashMask, accepts: WaterSplashTrigger.IsOn);
}

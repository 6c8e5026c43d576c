namespace PexloGames;

/// <summary>Creates splashes in front of an object that moves through water.</summary>
public sealed partial class Splasher : Component
{
    const float MIN_MOVEMENT_FOR_SPLASH = 0.02f, MIN_TIME_FOR_SPLASH = 0.2f, probeHeight = 3, secondsShown = 1;

    public float frontSplashOffset = 1;

    /// <summary>The layers in which water is searched.</summary>
    public LayerMask splashMask = LayerMask.Of("Targettable", "ClickableButNotTargettable");
    public Template? splashToUse;

    Bounds currentWaterBounds;
    Vector3 previousPosition;
    bool inWater;
    float movementSinceLastSplash, timeSinceLastSplash;

    public bool InWater => inWater;

    public void EnterWater(Bounds bounds)
    {
        currentWaterBounds = bounds;
        inWater = true;
    }

    protected override void OnEnabled()
    {
        StopAll();
        Start(Probe());
    }

    protected override void Tick()
    {
        timeSinceLastSplash += Time.Delta;
        movementSinceLastSplash += Vector3.DistanceSquared(Object.Position, previousPosition);
        previousPosition = Object.Position;
        if (!inWater || movementSinceLastSplash <= MIN_MOVEMENT_FOR_SPLASH || timeSinceLastSplash <= MIN_TIME_FOR_SPLASH) return;

        movementSinceLastSplash = timeSinceLastSplash = 0;
        if (splashToUse is null) return;
        var surface = FindWater(out var hit) ? hit.Point : Object.Position with { Y = currentWaterBounds.Max.Y };
        Objects.Destroy(Objects.Leave(Object, splashToUse, surface + Object.Forward * frontSplashOffset), secondsShown);
    }

    IEnumerator<Wait> Probe()
    {
        yield return Wait.Seconds(1);
        while (true)
        {
            if (!FindWater(out var hit)) inWater = false;
            else if (hit.Object.Get<WaterSplashTrigger>() is { } water) EnterWater(water.Bounds);
            yield return Wait.NextFrame;
        }
    }

    bool FindWater(out RayHit hit) => Physics.Ray(Object.Position + Vector3.UnitY * probeHeight, -Vector3.UnitY, out hit, probeHeight, splashMask);
}

namespace PexloGames;

/// <summary>Looks up and steps back while the head of whom the player tames is under the clock and the plate, or above the picture.</summary>
sealed class TamedHeadView
{
    const float highest = 0.62f, lowEnough = 0.52f, farthestUp = 4, perSecond = 3, stepBackPerLookUp = 0.2f;

    float lookUp;

    /// <summary>How much farther away the camera stands, as a share of its usual distance.</summary>
    public float StepBack => lookUp * stepBackPerLookUp;

    /// <summary>Returns where the camera looks, measured from where it usually does.</summary>
    public Vector3 Follow(Dino? tamed, Camera camera)
    {
        float height = tamed?.Object.Get<EntityRigTracking>()?.Get(Point.Head) is { } head ? camera.ToViewport(head.Position).Y : 0;
        if (height is > highest or < lowEnough) lookUp = Math.Clamp(lookUp + (height > highest ? perSecond : -perSecond) * Time.RealDelta, 0, farthestUp);
        return Vector3.UnitY * lookUp;
    }
}

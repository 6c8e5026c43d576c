namespace PexloGames;

/// <summary>Looks up while somebody's head is above the picture, or under what covers its upper part.</summary>
/// <param name="highest">The height at which it is still seen, as a share of the picture, and the one from which the view comes back.</param>
sealed class HeadView(float highest, float lowEnough)
{
    const float farthestUp = 4, perSecond = 3, stepBackPerLookUp = 0.2f;

    float lookUp;

    /// <summary>How much farther away the camera stands, as a share of its usual distance.</summary>
    public float StepBack => lookUp * stepBackPerLookUp;

    /// <summary>Returns where the camera looks, measured from where it usually does.</summary>
    public Vector3 Follow(Dino? seen, Camera camera)
    {
        float height = seen?.Object.Get<EntityRigTracking>()?.Get(Point.Head) is { } head ? camera.ToViewport(head.Position).Y : 0;
        if (height > highest || height < lowEnough) lookUp = Math.Clamp(lookUp + (height > highest ? perSecond : -perSecond) * Time.RealDelta, 0, farthestUp);
        return Vector3.UnitY * lookUp;
    }
}

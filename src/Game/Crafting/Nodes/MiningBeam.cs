namespace PexloGames;

/// <summary>The flickering beam between a crystal and the hand of the player who mines it.</summary>
public sealed class MiningBeam : Component
{
    const int points = 10;

    /// <summary>The end of the beam at the crystal.</summary>
    public SceneObject gatherEmissionPoint = null!;
    public LineRenderer laserTrail = null!;

    /// <summary>Sparks that fly from the crystal to the hand.</summary>
    public ParticleSystem laserTrailEmission = null!;

    /// <summary>How far the beam's points may differ from a straight line.</summary>
    public float flicker = 0.02f;

    public void Aim(Vector3 hand)
    {
        var hit = gatherEmissionPoint.Position;
        laserTrail.PointCount = points;
        for (int i = 0; i < points; i++) laserTrail.SetPoint(i, Vector3.Lerp(hand, hit, i / (float)points) + Chance.OnSphere * Chance.Range(0, flicker));
        laserTrailEmission.Object.LookAt(hand);
        laserTrailEmission.shape.length = Vector3.Distance(laserTrail.points[0], laserTrail.points[1]);
    }
}

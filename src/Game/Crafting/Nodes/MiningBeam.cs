namespace PexloGames;

/// <summary>A crystal that is mined strikes back: a flickering beam runs between it and the miner's hand.</summary>
public sealed class MiningBeam : Component
{
    const int points = 10;

    /// <summary>Where it hits the crystal.</summary>
    public SceneObject gatherEmissionPoint = null!;
    public LineRenderer laserTrail = null!;

    /// <summary>Sparks, from the crystal towards the hand.</summary>
    public ParticleSystem laserTrailEmission = null!;

    /// <summary>How far a point may stray from the straight line.</summary>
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

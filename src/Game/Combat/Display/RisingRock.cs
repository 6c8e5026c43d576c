namespace PexloGames;

/// <summary>A rock that rises from the ground, stands for a while and crumbles.</summary>
public sealed class RisingRock : Component
{
    const float riseSeconds = 0.16f, sinkSeconds = 0.7f, searchFrom = 6;

    /// <summary>Seconds before it rises, so that the rocks of a line appear one after the other.</summary>
    public float after;
    public float standsSeconds = 1.8f;

    /// <summary>Particles for the moment in which it breaks through the ground.</summary>
    public SceneObject? dust;

    Vector3 size;

    protected override void OnCreated() => (size, Object.LocalScale) = (Object.LocalScale, Vector3.Zero);

    protected override void OnStarted()
    {
        var ground = TerrainUtility.GetDownwardTerrainIntersect(Object.Position, 2 * searchFrom, searchFrom);
        if (!float.IsFinite(ground.Y)) return;

        Object.Position = ground;
        Tweens.Sequence().Wait(after)
            .Append(Object.ScaleTo(size, riseSeconds).With(Ease.OutBack))
            .Do(() => dust.Alive()?.ActiveSelf = true)
            .Wait(standsSeconds)
            .Append(Object.ScaleTo(Vector3.Zero, sinkSeconds).With(Ease.InQuad)).As(Id);
    }

    protected override void OnDestroyed() => Tweens.Kill(Id);
}

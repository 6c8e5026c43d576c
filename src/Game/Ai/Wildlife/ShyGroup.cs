namespace PexloGames;

/// <summary>A group of small animals around its place. They exist while the player is near enough to see them, and not in matches.</summary>
public sealed class ShyGroup : Component
{
    const float seenWithin = 95, clearWithin = 82, spacing = 2.4f, flyerSpacing = 5.5f, turnFromOneToNext = 137.5f;

    public Template animal = null!;
    public int many = 4;

    readonly List<SceneObject> animals = [];
    float haze = 1;

    protected override void Tick()
    {
        float now = NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { } rider ? Numbers.Share(clearWithin, seenWithin, DistanceTo(rider.Object.Position)) : 1;
        if (now == haze) return;

        if (animals.Count == 0) Gather();
        foreach (var one in animals)
        {
            one.ActiveSelf = now < 1;
            Dither.Set(one, now);
        }
        haze = now;
    }

    /// <summary>To the nearest of them: whoever has fled may stand before the player when their place is far away.</summary>
    float DistanceTo(Vector3 player)
    {
        float nearest = Vector3.Distance(player, Object.Position);
        foreach (var one in animals) nearest = MathF.Min(nearest, Vector3.Distance(player, one.Position));
        return nearest;
    }

    void Gather()
    {
        for (int i = 0; i < many; i++)
        {
            float between = i > 0 && animals[0].Get<ShyAnimal>() is { flies: true } ? flyerSpacing : spacing;
            var aside = Vector3.Transform(Vector3.UnitZ, Turn.Yaw(i * turnFromOneToNext)) * (between * MathF.Sqrt(i));
            animals.Add(Objects.Copy(animal, Stroll.OnGround(Object.Position + aside), Turn.Yaw(i * 3 * turnFromOneToNext), Object));
        }
    }
}

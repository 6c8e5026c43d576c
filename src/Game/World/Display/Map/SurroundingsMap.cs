namespace PexloGames;

/// <summary>A small map of the player's surroundings, with north at the top.</summary>
public sealed class SurroundingsMap : Component
{
    public Picture land = null!;
    public SceneObject player = null!;

    /// <summary>The part of the area's map that is visible, as a fraction of its width.</summary>
    public float share = 0.2f;

    MapUpdater? Map => field = field.Alive() ?? Objects.First<MapUpdater>();

    protected override void Tick()
    {
        if (Map is not { } map || Game.LocalRider is not { } rider) return;

        land.texture = map.MapTexture;
        player.LocalRotation = MapUpdater.Heading(rider);
        if (map.PlaceOnMap(rider.Object.Position) is not { } place) return;

        // Moves in steps of half a pixel, so that the widget is not drawn again for less.
        float step = share / land.Size.X / 2;
        place = new(MathF.Round(place.X / step) * step, MathF.Round(place.Y / step) * step);

        // Behind the edge there is no more map. He comes nearer to it, and the land stays.
        var middle = Vector2.Clamp(place, new(share / 2), new(1 - share / 2));
        land.part = new(middle.X - share / 2, middle.Y - share / 2, share, share);
        var aside = (place - middle) / share * land.Size.X;
        aside /= MathF.Max(1, aside.Length() / (land.Size.X / 2)); // not out of the disc
        player.LocalPosition = new(aside.X, -aside.Y, player.LocalPosition.Z);
    }
}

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
        land.part = new(place.X - share / 2, place.Y - share / 2, share, share);
    }
}

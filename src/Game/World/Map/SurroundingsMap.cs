namespace PexloGames;

/// <summary>The part of the area's map that lies around the player, north up.</summary>
public sealed class SurroundingsMap : Component
{
    public Picture land = null!;
    public SceneObject player = null!;

    /// <summary>How much of the map it shows from side to side.</summary>
    public float share = 0.2f;

    MapUpdater? Map => field = field.Alive() ?? Objects.First<MapUpdater>();

    protected override void Tick()
    {
        if (Map is not { } map || Game.LocalRider is not { } rider) return;

        land.texture = map.MapTexture;
        player.LocalRotation = MapUpdater.Heading(rider);
        if (map.PlaceOnMap(rider.Object.Position) is not { } place) return;

        // Steps of half a pixel: nothing is painted anew for less.
        float step = share / land.Size.X / 2;
        place = new(MathF.Round(place.X / step) * step, MathF.Round(place.Y / step) * step);
        land.part = new(place.X - share / 2, place.Y - share / 2, share, share);
    }
}

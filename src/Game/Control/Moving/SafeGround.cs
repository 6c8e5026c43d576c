namespace PexloGames;

/// <summary>The ground on which nobody is stuck, because a way on foot leads from it to where players arrive in the area.</summary>
static class SafeGround
{
    /// <summary>False on a tableland or an island, where nobody comes without wings.</summary>
    public static bool CanWalkTo(Vector3 place) =>
        PlayerSpawner.Arrival is not { } arrival || Navigation.CanReach(arrival, place, new NavFilter(0, Navigation.AllAreas));

    /// <summary>Finds the nearest such place below or beside a point, which may lie above a mountain or a lake.</summary>
    public static Vector3? Near(Vector3 point)
    {
        const float farthest = 600, step = 8, reach = 4;
        const int sides = 12;

        for (float away = 0; away < farthest; away += step)
            for (int side = 0; side < sides; side++)
            {
                var over = point + Vector3.Transform(Vector3.UnitZ * away, Turn.Yaw(side * 360f / sides));
                // The ground beside him may be higher.
                var ground = TerrainUtility.GetDownwardTerrainIntersect(over, float.PositiveInfinity, yOffset: 1 + 2 * away);
                if (Navigation.Sample(ground, out var place, reach) && CanWalkTo(place)) return place;
            }
        return PlayerSpawner.Arrival;
    }
}

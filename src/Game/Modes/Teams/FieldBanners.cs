namespace PexloGames;

/// <summary>Sets banners around the playing field of a team match, so that everybody sees from afar whose side is where.</summary>
public sealed class FieldBanners : Component
{
    /// <summary>At every second corner.</summary>
    const int cornersBetween = 2;

    public Template banner = null!;

    protected override void OnStarted()
    {
        if (!NetworkRoomInfo.IsTeamPvPRoom) return;

        SceneObject[] corners = [.. Object.GetAllBelow<BarrierPoint>().Select(static corner => corner.Object)];
        var middle = corners.Aggregate(Vector3.Zero, static (sum, corner) => sum + corner.Position) / Math.Max(1, corners.Length);
        for (int i = 0; i + 1 < corners.Length; i += cornersBetween) // the last corner is the first one again
        {
            var made = Objects.Copy(banner, corners[i].Position, Turn.Look((middle - corners[i].Position) with { Y = 0 }));
            made.SetParent(Object);
        }
    }
}

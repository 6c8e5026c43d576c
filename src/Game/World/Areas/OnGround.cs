namespace PexloGames;

/// <summary>Places its object on the terrain, so that content need not state the height.</summary>
public sealed class OnGround : Component
{
    protected override void OnStarted()
    {
        var place = Object.Position;
        foreach (var land in Terrain.All)
            if (land.Object.Scene == Object.Scene) Object.Position = place with { Y = land.Object.Position.Y + land.HeightAt(place) };
    }
}

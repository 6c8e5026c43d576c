namespace PexloGames;

/// <summary>Stands on the land of its area, so that nobody has to write down how high that is.</summary>
public sealed class OnGround : Component
{
    protected override void OnStarted()
    {
        var place = Object.Position;
        foreach (var land in Terrain.All)
            if (land.Object.Scene == Object.Scene) Object.Position = place with { Y = land.Object.Position.Y + land.HeightAt(place) };
    }
}

using Engine;

namespace Modeller.Land.Areas;

/// <summary>Runs the engine's terrain tools, in a game that contains only the ground and never runs.</summary>
public sealed class Workshop(string contentFolder)
{
    public T On<T>(TerrainData data, Func<Terrain, T> work)
    {
        using var game = new RunningGame(new GameSetup { Content = new ContentFolder(contentFolder), Code = [] }).Enter();
        var ground = new SceneObject("Ground") { ActiveSelf = false, Position = Ground.Corner };
        var terrain = ground.Add<Terrain>();
        terrain.data = data;
        ground.ActiveSelf = true;
        return work(terrain);
    }
}

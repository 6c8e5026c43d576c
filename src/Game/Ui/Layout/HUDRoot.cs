namespace PexloGames;

/// <summary>The object under which texts that float over the world belong.</summary>
public sealed class HUDRoot : Component
{
    static readonly PerGame<SceneObject?> root = new(() => null);

    public static SceneObject? go => root.Value.Alive();

    protected override void OnCreated() => root.Value = Object;
}

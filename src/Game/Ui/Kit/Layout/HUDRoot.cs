namespace PexloGames;

/// <summary>The parent of texts that float over the world.</summary>
public sealed class HUDRoot : Component
{
    static readonly PerGame<SceneObject?> root = new(() => null);

    public static SceneObject? go => root.Value.Alive();

    protected override void OnCreated() => root.Value = Object;
}

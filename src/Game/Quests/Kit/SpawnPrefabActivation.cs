namespace PexloGames;

/// <summary>Creates a copy of a template in the scene.</summary>
public sealed class SpawnPrefabActivation : InSceneActivation
{
    public string prefabName = "";
    public SceneObject spawnParent = null!;

    public override void Activate(SceneReference sceneRef)
    {
        if (Assets.Template(prefabName) is { } template) Objects.Copy(template, spawnParent.Position, spawnParent.Rotation, spawnParent);
    }
}

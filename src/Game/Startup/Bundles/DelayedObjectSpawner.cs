namespace PexloGames;

/// <summary>Brings an object that does not come with the game, as soon as it has been fetched.</summary>
public sealed class DelayedObjectSpawner : Component
{
    public string bundleName = "", assetName = "";
    public SceneObject? objectParent;

    public SceneObject? spawnedObject { get => field.Alive(); private set; }

    protected override void OnCreated() => GenericAssetLoader.Instance?.LoadAssetAsync<Template>(bundleName, assetName, Spawn);

    void Spawn(Template? template)
    {
        if (template is null || !IsAlive) return;
        spawnedObject = objectParent.Alive() is { } parent ? Objects.Copy(template, parent.Position, parent.Rotation, parent) : Objects.Copy(template);
    }
}

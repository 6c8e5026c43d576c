namespace PexloGames;

/// <summary>Creates an object from a bundle as soon as the bundle is downloaded.</summary>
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

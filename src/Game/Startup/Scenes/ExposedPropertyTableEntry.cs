namespace PexloGames;

/// <summary>An object of a scene, under the name by which others may ask for it.</summary>
[ContentRecord]
public sealed class ExposedPropertyTableEntry
{
    public string propertyName = "";
    public SceneObject? reference;
}

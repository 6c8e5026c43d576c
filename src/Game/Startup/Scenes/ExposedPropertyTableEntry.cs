namespace PexloGames;

/// <summary>A named object in an <see cref="ExposedReferenceManager"/>.</summary>
[ContentRecord]
public sealed class ExposedPropertyTableEntry
{
    public string propertyName = "";
    public SceneObject? reference;
}

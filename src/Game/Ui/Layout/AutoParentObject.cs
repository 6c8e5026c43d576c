namespace PexloGames;

/// <summary>Names the object under which this one belongs.</summary>
public sealed class AutoParentObject : Component
{
    public string parentObjectName = "";
}

namespace PexloGames;

/// <summary>Names the root that this object should be moved under.</summary>
public sealed class AutoParentObject : Component
{
    public string parentObjectName = "";
}

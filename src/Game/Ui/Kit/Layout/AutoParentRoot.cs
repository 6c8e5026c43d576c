namespace PexloGames;

/// <summary>Marks a root that other objects are moved under.</summary>
public sealed class AutoParentRoot : Component;

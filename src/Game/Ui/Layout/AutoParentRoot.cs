namespace PexloGames;

/// <summary>Marks an object under which others belong.</summary>
public sealed class AutoParentRoot : Component;

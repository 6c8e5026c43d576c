namespace PexloGames;

/// <summary>Marks a widget that stays active when its group is hidden.</summary>
public sealed class DontDisable : Component;

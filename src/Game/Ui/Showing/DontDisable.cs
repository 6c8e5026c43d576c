namespace PexloGames;

/// <summary>Marks a widget that stays active while its group is hidden.</summary>
public sealed class DontDisable : Component;

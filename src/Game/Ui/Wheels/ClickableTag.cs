namespace PexloGames;

/// <summary>The tags of things that answer a tap with a wheel, spelled as the tags are.</summary>
public enum ClickableTag { None, Dino, Stable, Player }

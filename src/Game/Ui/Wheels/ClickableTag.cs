namespace PexloGames;

/// <summary>The tags of objects that open a menu wheel, with the same names as in <see cref="Tags"/>.</summary>
public enum ClickableTag { None, Dino, Stable, Player }

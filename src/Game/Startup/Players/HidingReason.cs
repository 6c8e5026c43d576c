namespace PexloGames;

/// <summary>Why the other players are hidden.</summary>
public enum HidingReason { Fight, Taming, Quest, Film, ShortFilm, Command }

namespace PexloGames;

/// <summary>The shapes of screen for which layouts differ.</summary>
public enum AspectRatio { Aspect4by3, Aspect16by9, Aspect16by10, Aspect18by9, AspectOthers }

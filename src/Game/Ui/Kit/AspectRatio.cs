namespace PexloGames;

/// <summary>The screen shapes for which content can set its own sizes.</summary>
public enum AspectRatio { Aspect4by3, Aspect16by9, Aspect16by10, Aspect18by9, AspectOthers }

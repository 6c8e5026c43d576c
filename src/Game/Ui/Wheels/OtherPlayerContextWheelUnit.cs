namespace PexloGames;

/// <summary>The menu wheel over another player.</summary>
public sealed class OtherPlayerContextWheelUnit : PlayerContextWheelUnit;

namespace PexloGames;

/// <summary>A wheel over another player.</summary>
public sealed class OtherPlayerContextWheelUnit : PlayerContextWheelUnit;

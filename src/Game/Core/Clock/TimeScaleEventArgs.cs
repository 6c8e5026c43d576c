namespace PexloGames;

public sealed partial class TimeScaleEventArgs(float newTimeScale) : EventArgs;

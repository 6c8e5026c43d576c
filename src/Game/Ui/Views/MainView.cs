namespace PexloGames;

/// <summary>The base from above.</summary>
public sealed class MainView : UIView;

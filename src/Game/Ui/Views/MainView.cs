namespace PexloGames;

/// <summary>The view of the base from above.</summary>
public sealed class MainView : UIView;

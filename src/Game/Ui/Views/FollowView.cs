namespace PexloGames;

/// <summary>Behind the player, on foot or on a dinosaur.</summary>
public sealed class FollowView : UIView;

namespace PexloGames;

/// <summary>The view from behind the player, on foot or mounted.</summary>
public sealed class FollowView : UIView;

namespace PexloGames;

/// <summary>How the player did, after his death in a survival room.</summary>
[Unfinished("shows nothing")]
public sealed class PostSurvivalUI : PopupWindow;

namespace PexloGames;

/// <summary>Shown while the game reconnects. Nothing else can be opened meanwhile.</summary>
public sealed class DisconnectedPopup : PopupWindow;

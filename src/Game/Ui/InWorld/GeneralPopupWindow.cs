namespace PexloGames;

/// <summary>A popup without any behaviour of its own.</summary>
public sealed class GeneralPopupWindow : PopupWindow;

namespace PexloGames;

/// <summary>A popup that only shows what lies in it.</summary>
public sealed class GeneralPopupWindow : PopupWindow;

namespace PexloGames;

/// <summary>Asks the player which area he wants to travel to.</summary>
[Unfinished("there is nothing to choose")]
public sealed class ZoneSelectPopup : PopupWindow;

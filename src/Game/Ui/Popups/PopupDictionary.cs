namespace PexloGames;

/// <summary>Popups that far parts of the game know only by a key.</summary>
public enum POPUPS { evolvePopup, habitatCraftingPopup }

public sealed class PopupDictionary : SerializableDictionary<POPUPS, PopupWindow>;

namespace PexloGames;

/// <summary>The popups that are opened by a key.</summary>
public enum POPUPS { evolvePopup, habitatCraftingPopup }

public sealed class PopupDictionary : SerializableDictionary<POPUPS, PopupWindow>;

namespace PexloGames;

public enum ShopPageType { None = 0, Silver = 1, Food = 3, Eggs = 5, Dinos = 7, Pack = 9 }

/// <summary>The store behind each page of the shop.</summary>
public sealed class ShopCurrencies : SerializableDictionary<ShopPageType, Store>;

/// <summary>The card of each kind of goods in the shop.</summary>
public sealed class ShopTemplateDictionary : SerializableDictionary<string, Template>;

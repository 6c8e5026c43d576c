namespace PexloGames;

public enum ShopPageType { None = 0, Silver = 1, Food = 3, Eggs = 5, Dinos = 7, Pack = 9 }

/// <summary>Which page shows what.</summary>
public sealed class ShopCurrencies : SerializableDictionary<ShopPageType, Store>;

/// <summary>What the goods of a page look like.</summary>
public sealed class ShopTemplateDictionary : SerializableDictionary<string, Template>;

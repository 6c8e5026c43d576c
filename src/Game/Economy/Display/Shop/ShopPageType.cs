namespace PexloGames;

public enum ShopPageType { None = 0, Silver = 1, Food = 3, Eggs = 5, Dinos = 7, Pack = 9 }

/// <summary>The store of each page.</summary>
public sealed class ShopCurrencies : SerializableDictionary<ShopPageType, Store>;

/// <summary>The template of each kind of panel.</summary>
public sealed class ShopTemplateDictionary : SerializableDictionary<string, Template>;

namespace PexloGames;

/// <summary>The goods for which there are counters of their own. Of each, one counter shows at a time.</summary>
public enum ResourceOverlayTypes { Data, Ember, Food, Gems, Herb, Iron, Mushroom, PremiumEmber, Silver }

namespace PexloGames;

/// <summary>The supplies with a counter of their own. Only one counter of each type shows at a time.</summary>
public enum ResourceOverlayTypes { Data, Ember, Food, Gems, Herb, Iron, Mushroom, PremiumEmber, Silver }

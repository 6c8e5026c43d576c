namespace PexloGames;

/// <summary>The tags of objects, spelled as content spells them.</summary>
public enum Tags
{
    Collectable, Scripts, UIParticleEffect, Grass, Enemy, ScriptsDDOL, Water, NPC, PlayerSpawnPos, Stable, Dino, InjuredDino, Food,
    Iron, Data, Ember, PremiumEmber, QuestResource, ItemDropOff, QuestDestination, FxTemporaire, Herb, Mushroom, BaseCamera, SneakGrass,
}

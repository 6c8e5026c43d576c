namespace PexloGames;

/// <summary>A resource or something that was made of some.</summary>
[Unfinished("has no key in the crafting inventory")]
public class CraftableItem : Supply;

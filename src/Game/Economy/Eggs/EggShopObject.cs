namespace PexloGames;

/// <summary>An egg in the shop, and what may hatch from it.</summary>
[Unfinished("there are no eggs")]
public sealed class EggShopObject : ShopObject
{
    public void SetDinoToInitiallyPreview(CharacterData data, int evo) { }
}

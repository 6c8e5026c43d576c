namespace PexloGames;

/// <summary>The shop.</summary>
[Unfinished("it sells nothing, and guesses the egg by the rarity")]
public sealed class ShopUI : UIParent
{
    /// <summary>Which of the shop's eggs that dinosaur most likely hatches from; the rarest egg is 0.</summary>
    public int GetEggIndexBasedOnDino(CharacterData characterData, int evolution) => (int)Rarity.Hero - (int)characterData.Rarity;
}

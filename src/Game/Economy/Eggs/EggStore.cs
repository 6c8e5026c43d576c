namespace PexloGames;

/// <summary>The page on which the player buys eggs.</summary>
[Unfinished("there are no eggs, and it guesses by the rarity what hatches from which")]
public sealed class EggStore : Store
{
    public List<EggShopObject> eggShopPanels { get; } = [];

    public override void Build()
    {
        TellBuild();
        Check();
    }

    public override void Hide()
    {
        if (parent is { } page) page.ActiveSelf = false;
        TellHide();
    }

    /// <summary>Which egg that dinosaur most likely hatches from; the rarest egg is 0.</summary>
    public int GetEggIndexBasedOnDino(CharacterData species, int evoLevel) => (int)Rarity.Hero - (int)species.Rarity;

    public CentreOnChild? GetEggStorePanelsCenterOnChildComponent() => null;
    public void DestroyDinoPreviews() { }
}

namespace PexloGames;

/// <summary>Shows on the block button how many blocks of a chain are left, and the cooldown.</summary>
public sealed class BlockTierSpriteSwapper : Component
{
    /// <summary>One sprite for each block of a chain, and a last one for the cooldown.</summary>
    public string[] tierSprites = [], tierBGSprites = [], barSpriteNames = [];
    public Sprite blockTexture = null!;
    public Sprite? blockBackgroundTexture, blockBarSprite;

    public static Colour ColourOf(int blockCount) => blockCount switch
    {
        0 => new(0, 0.6f, 0.74509805f),
        1 => new(0.7411765f, 0.5176471f, 0),
        2 => new(0.79607844f, 0, 0),
        _ => Colour.Black,
    };

    protected override void Tick()
    {
        if (Game.LocalDinoBattleEntity is not { IsInitialised: true } ridden) return;

        // In every frame, because whoever gets on brings the usual icon.
        Show(ridden.AsBlockable.IsBlockCoolingDown() ? int.MaxValue : ridden.AsBlockable.GetBlockCount());
    }

    void Show(int tier)
    {
        Show(tier, tierSprites, blockTexture);
        Show(tier, tierBGSprites, blockBackgroundTexture);
        Show(tier, barSpriteNames, blockBarSprite);
    }

    static void Show(int tier, string[] looks, Sprite? on)
    {
        if (looks.Length > 0) on.Alive()?.sprite = looks[Math.Min(looks.Length - 1, tier)];
    }
}

namespace PexloGames;

/// <summary>Says which dinosaur this is: Triceratops, level 12, Variant B - Evo 2.</summary>
public sealed class DinoTitleUI : Component
{
    public Label levelNum = null!, dinoName = null!, dinoVariantAndEvo = null!;
    public Sprite classSprite = null!;

    public void Initialize(DinoBlueprint dino, int evolution)
    {
        var kind = dino.characterData;
        string variant = kind.HasABVariant ? $"Variant {(kind.AssetName.EndsWith('B') ? 'B' : 'A')} - " : "";
        levelNum.text = dino.Level.ToString();
        dinoName.text = kind.Name;
        classSprite.sprite = kind.GetGenusSprite();
        dinoVariantAndEvo.text = $"{variant}Evo {evolution}";
    }
}

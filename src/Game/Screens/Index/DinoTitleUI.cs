/*
 * Writes a blueprint's level, name, class picture and variant line into the title.
 */
namespace PexloGames;

/// <summary>The title of a dinosaur, for example: Triceratops, level 12, Variant B - Evo 2.</summary>
public sealed class DinoTitleUI : Component
{
    public Label levelNum = null!, dinoName = null!, dinoVariantAndEvo = null!;
    public Sprite classSprite = null!;

    /// <summary>
    /// An asset name ending in a capital B gives variant B, any other ending A; kinds without
    /// variants show only the evolution, such as "Evo 2".
    /// </summary>
    public static string VariantAndEvolution(CharacterData kind, int evolution) =>
        kind.HasABVariant ? Terms.Say("Variant {LETTER} - Evo {EVO}", ("LETTER", kind.AssetName.EndsWith('B') ? 'B' : 'A'), ("EVO", evolution))
            : $"Evo {evolution}";

    public void Initialize(DinoBlueprint dino, int evolution)
    {
        levelNum.text = dino.Level.ToString();
        dinoName.text = dino.characterData.Name;
        classSprite.sprite = dino.characterData.GetGenusSprite();
        dinoVariantAndEvo.text = VariantAndEvolution(dino.characterData, evolution);
    }
}

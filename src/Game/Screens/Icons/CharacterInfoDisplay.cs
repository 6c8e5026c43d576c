/*
 * Shows the rarity of the dinosaur it is given as text and icon, and remembers that dinosaur for
 * readers.
 */
namespace PexloGames;

/// <summary>How rare one of the player's dinosaurs is.</summary>
public sealed class CharacterInfoDisplay : Component
{
    public Sprite raritySprite = null!;
    public DynamicLocalizedUILabel rarity = null!;

    public PlayerDino? displayedCharacter { get; private set; }

    public void SetDisplayedCharacter(PlayerDino character)
    {
        displayedCharacter = character;
        var how = character.characterData.Rarity;
        rarity.SetTextFromTerm(how.ToString());
        // Icon names count from one: rarity value 0 gives icon_rareity_1.
        raritySprite.sprite = $"icon_rareity_{(int)how + 1}";
    }
}

/*
 * Shows a rarity in two ways: its name serves as the term for the label, and its number picks the
 * icon.
 */
namespace PexloGames;

/// <summary>Shows the rarity of one of the player's dinosaurs.</summary>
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
        // A rarity with the number 0 gives "icon_rareity_1", one with 2 gives "icon_rareity_3".
        raritySprite.sprite = $"icon_rareity_{(int)how + 1}";
    }
}

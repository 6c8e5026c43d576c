namespace PexloGames;

public partial class MainViewCharacterInfoDisplay
{
    /// <summary>Shows a drawn portrait instead of the model.</summary>
    public void UpdatePlayerSprite()
    {
        portraitSprite.sprite = Look?.gender == Genders.Male ? portraitSpriteNameMale : portraitSpriteNameFemale;
        portraitSprite.mirrored = true;
    }
}

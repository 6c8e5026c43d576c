namespace PexloGames;

public partial class CharacterData
{
    public string GetSilhouetteSprite() => silhouetteSprite;
}

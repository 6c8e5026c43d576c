/*
 * Adds an attack ratio, which is 1 by default, and read access to the silhouette's sprite.
 */
namespace PexloGames;

public partial class CharacterData
{
    public float slowAttackToFastAttackRatio = 1;

    public string GetSilhouetteSprite() => silhouetteSprite;
}

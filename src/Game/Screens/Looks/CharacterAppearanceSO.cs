namespace PexloGames;

/// <summary>A look that somebody thought up. What it leaves open, others may choose.</summary>
public sealed class CharacterAppearanceSO : DataAsset
{
    /// <summary>Nothing was chosen yet: a person of chance gets any.</summary>
    public const int DEFAULT_NULL_INDEX = -2;

    public Template? characterPrefab;
    public Material? shirtMaterial, pantsMaterial, skinMaterial;
    public Hair hair;
    public int weaponIndex = DEFAULT_NULL_INDEX, tankIndex = DEFAULT_NULL_INDEX;
    public bool lensOn, shoulderPadOn, earpieceOn;
    public Genders gender;
}

namespace PexloGames;

/// <summary>A look as an asset. Parts that it does not set can be chosen freely.</summary>
public sealed class CharacterAppearanceSO : DataAsset
{
    /// <summary>Stands for a part that is not set. A random person gets any.</summary>
    public const int DEFAULT_NULL_INDEX = -2;

    public Template? characterPrefab;
    public Material? shirtMaterial, pantsMaterial, skinMaterial;
    public Hair hair;
    public int weaponIndex = DEFAULT_NULL_INDEX, tankIndex = DEFAULT_NULL_INDEX;
    public bool lensOn, shoulderPadOn, earpieceOn;
    public Genders gender;
}

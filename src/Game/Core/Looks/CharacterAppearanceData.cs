/*
 * Holds one look in plain fields that anyone may change. Copying another look and reading one from
 * an asset both go through the long constructor, which sets each field. Materials are shared with
 * the source, while the hair, a struct, is copied, so changing an index here leaves the source as
 * it was.
 */
namespace PexloGames;

/// <summary>The look of a person.</summary>
public sealed class CharacterAppearanceData
{
    /// <summary>The template of the body. If it is not set, it is chosen by gender.</summary>
    public Template? prefab;
    public Genders gender;
    public Material? shirtMaterial, pantsMaterial, skinMaterial;
    /// <summary>
    /// A new look starts with -2 for hair, weapon and tank, which means not set; 0 would already be
    /// a real index.
    /// </summary>
    public Hair hair = new(null, CharacterAppearanceSO.DEFAULT_NULL_INDEX);
    public int weaponIndex = CharacterAppearanceSO.DEFAULT_NULL_INDEX, tankIndex = CharacterAppearanceSO.DEFAULT_NULL_INDEX;
    public bool lensOn, shoulderPadOn, earpieceOn;

    public CharacterAppearanceData() { }

    public CharacterAppearanceData(CharacterAppearanceData other) : this(
        other.prefab, other.gender, other.shirtMaterial, other.pantsMaterial, other.skinMaterial, other.hair,
        other.weaponIndex, other.tankIndex, other.lensOn, other.shoulderPadOn, other.earpieceOn)
    { }

    public CharacterAppearanceData(CharacterAppearanceSO look) : this(
        look.characterPrefab, look.gender, look.shirtMaterial, look.pantsMaterial, look.skinMaterial, look.hair,
        look.weaponIndex, look.tankIndex, look.lensOn, look.shoulderPadOn, look.earpieceOn)
    { }

    /// <summary>
    /// Both indices are ints and the last three are bools, so the compiler does not notice swapped
    /// arguments: keep this order in the calls above.
    /// </summary>
    public CharacterAppearanceData(
        Template? prefab, Genders gender, Material? torsoMaterial, Material? pantsMaterial, Material? skinMaterial, Hair hair,
        int weaponIndex, int tankIndex, bool lensOn, bool shoulderPadOn, bool earpieceOn)
    {
        this.prefab = prefab;
        this.gender = gender;
        this.hair = hair;
        shirtMaterial = torsoMaterial;
        this.pantsMaterial = pantsMaterial;
        this.skinMaterial = skinMaterial;
        (this.weaponIndex, this.tankIndex) = (weaponIndex, tankIndex);
        this.lensOn = lensOn;
        this.shoulderPadOn = shoulderPadOn;
        this.earpieceOn = earpieceOn;
    }
}

namespace PexloGames;

/// <summary>The options from which the look of a random person of one gender is chosen.</summary>
public sealed partial class CharacterAppearanceRandomData : DataAsset
{
    public Template? prefab;
    public List<Material> shirtMaterials = [], pantsMaterials = [], skinMaterials = [];
    public List<HairStyleAndColorVariations> hairAndColorVariations = [];
    public List<int> weaponIndices = [], tankIndices = [];

    /// <summary>True if people of this type may have this accessory.</summary>
    public bool randomizeShoulderpad, randomizeEarpiece;
}

[ContentRecord]
public sealed class HairStyleAndColorVariations
{
    public int hairMeshIndex;
    public List<Material> hairMaterials = [];
}

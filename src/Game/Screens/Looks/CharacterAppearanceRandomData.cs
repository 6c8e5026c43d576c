namespace PexloGames;

/// <summary>What people of one gender may look like when nobody chooses for them.</summary>
public sealed class CharacterAppearanceRandomData : DataAsset
{
    public Template? prefab;
    public List<Material> shirtMaterials = [], pantsMaterials = [], skinMaterials = [];
    public List<HairStyleAndColorVariations> hairAndColorVariations = [];
    public List<int> weaponIndices = [], tankIndices = [];

    /// <summary>Whether people of this kind may have one.</summary>
    public bool randomizeLens, randomizeShoulderpad, randomizeEarpiece;
}

[ContentRecord]
public sealed class HairStyleAndColorVariations
{
    public int hairMeshIndex;
    public List<Material> hairMaterials = [];
}

namespace PexloGames;

/// <summary>All groups of templates that share atlases.</summary>
public sealed class TextureAtlasManager : DataAsset
{
    public TextureAtlasData[] textureAtlasses = [];
}

/// <summary>A group of templates with its atlases, and the original meshes before their texture coordinates were changed.</summary>
[ContentRecord]
public sealed class TextureAtlasData
{
    [FromCode] public TextureAtlasMaterialPair[] textureAtlasMaterialPairs = [];
    public Template[] prefabs = [];
    [FromCode] public OriginalMeshData[] originalMeshData = [];
    public TextureAtlasMeshData? meshData;
}

public sealed class TextureAtlasMaterialPair(TextureAtlas item1, Material item2) : SerializableTuple<TextureAtlas, Material>(item1, item2);

public sealed record OriginalMeshData(Mesh OriginalMesh, Mesh NewMesh, Material[] OriginalMaterials);

/// <summary>The asset that contains a group's changed meshes.</summary>
public sealed class TextureAtlasMeshData : DataAsset;

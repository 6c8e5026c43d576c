namespace PexloGames;

public partial class MaterialPropertyInfo
{
    readonly PropertyBlock propertyBlock = new();

    public void Apply(Material material)
    {
        if (type == ShaderPropertyType.Keyword) material.ToggleKeyword(name, keywordValue);
        else Write(material.Properties);
    }

    /// <summary>Keywords are skipped, because property blocks cannot contain them.</summary>
    public void Apply(PropertyBlock block)
    {
        if (type != ShaderPropertyType.Keyword) Write(block);
    }

    /// <summary>Sets the property on this renderer and keeps its other properties.</summary>
    public void Apply(Renderer renderer)
    {
        renderer.ReadBlock(propertyBlock);
        Apply(propertyBlock);
        renderer.SetBlock(propertyBlock);
    }
}

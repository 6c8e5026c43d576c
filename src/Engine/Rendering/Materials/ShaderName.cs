namespace Engine;

/// <summary>The IDs of shader values, so that drawing needs no names. An ID depends on the name alone.</summary>
public static class ShaderName
{
    public static int Id(string name) => Numbers.OfName(name);
}

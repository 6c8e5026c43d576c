namespace Engine;

/// <summary>The IDs of shader values, so that drawing needs no names. An ID depends on the name alone.</summary>
public static class ShaderName
{
    public static int Id(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}

namespace Engine;

/// <summary>
/// The number by which shaders' values are kept, so that nothing looks up names while drawing. It follows from the name alone.
/// </summary>
public static class ShaderName
{
    public static int Id(string name)
    {
        uint hash = 2166136261;
        foreach (char letter in name) hash = (hash ^ letter) * 16777619;
        return (int)hash;
    }
}

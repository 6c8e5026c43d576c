using System.Numerics;

namespace Engine;

/// <summary>Values and keywords for all shaders, unless a renderer or material has its own. They stay until they are changed.</summary>
public static partial class ShaderGlobals
{
    sealed class Store : ShaderValues
    {
        public readonly HashSet<string> Keywords = [];
    }

    static readonly PerGame<Store> store = new(() => new Store());

    public static ShaderValues Values => store.Value;

    public static void Set(string name, float value) => Values.Set(name, value);
    public static void Set(string name, Vector4 value) => Values.Set(name, value);
    public static void Set(string name, Colour value) => Values.Set(name, value);
    public static void Set(string name, Texture? value) => Values.Set(name, value);
    public static void Set(int id, Vector4 value) => Values.Set(id, value);

    public static bool HasKeyword(string keyword) => store.Value.Keywords.Contains(keyword);

    public static void SetKeyword(string keyword, bool on)
    {
        if (on) store.Value.Keywords.Add(keyword);
        else store.Value.Keywords.Remove(keyword);
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Values and keywords for all shaders, unless a renderer or material has its own. They stay until they are changed.</summary>
public static partial class ShaderGlobals
{
    sealed class Store : ShaderValues
    {
        public readonly HashSet<string> Keywords = [];
        public readonly Dictionary<int, (Vector4 Before, Vector4 Now, int Step)> Even = [];
    }

    static readonly PerGame<Store> store = new(() => new Store());

    public static ShaderValues Values => store.Value;

    public static void Set(string name, float value) => Values.Set(name, value);
    public static void Set(string name, Vector4 value) => Values.Set(name, value);
    public static void Set(string name, Colour value) => Values.Set(name, value);
    public static void Set(string name, Texture? value) => Values.Set(name, value);
    public static void Set(int id, Vector4 value) => Values.Set(id, value);

    /// <summary>A value that changes step by step. Pictures between two steps show it on its way.</summary>
    public static void SetEven(int id, Vector4 value)
    {
        var ways = store.Value.Even;
        var before = !ways.TryGetValue(id, out var last) ? value : last.Step == Inbetweens.Step ? last.Before : last.Now;
        ways[id] = (before, value, Inbetweens.Step);
        Values.Set(id, value);
    }

    /// <param name="share">How much of the last step is shown.</param>
    internal static void ShowBetween(float share)
    {
        foreach (var (id, (before, now, step)) in store.Value.Even)
            Values.Set(id, step == Inbetweens.Step - 1 ? Vector4.Lerp(before, now, share) : now);
    }

    public static bool HasKeyword(string keyword) => store.Value.Keywords.Contains(keyword);

    public static void SetKeyword(string keyword, bool on)
    {
        if (on) store.Value.Keywords.Add(keyword);
        else store.Value.Keywords.Remove(keyword);
    }
}

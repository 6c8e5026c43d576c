/*
 * Maps layer names to their numbers and back through one fixed table, built once on first use.
 */
using System.Collections.Frozen;

namespace Engine;

/// <summary>The names of the 32 layers, by which cameras, rays and contacts select objects.</summary>
public static class LayerTable
{
    public const int Default = 0, IgnoredByRays = 2, Widgets = 8, Invisible = 14;

    /// <summary>
    /// Keys are case-sensitive, so "floor" is found but "Floor" gives -1. Numbers 1, 3 to 6 and 31
    /// have no entry. Keep the numbers distinct, or Name can return only one of the names.
    /// </summary>
    static readonly FrozenDictionary<string, int> byName = new Dictionary<string, int>
    {
        ["Default"] = Default, ["IgnoredByRays"] = IgnoredByRays, ["SpecialCamera"] = 7, ["Widgets"] = Widgets, ["PowerupParticle"] = 9, ["Sky"] = 10,
        ["Horse"] = 11, ["Terrain"] = 12, ["Quest"] = 13, ["Invisible"] = Invisible, ["Animal"] = 15, ["Camera"] = 16, ["BattleEntity"] = 17,
        ["CutsceneCharacter"] = 18, ["Players"] = 19, ["Targettable"] = 20, ["Resource"] = 21, ["floor"] = 22, ["QuestDestination"] = 23,
        ["Clickable"] = 24, ["Obstacle"] = 25, ["SoundListener"] = 26, ["Tree"] = 27, ["Foliage"] = 28, ["SneakGrass"] = 29,
        ["ClickableButNotTargettable"] = 30,
    }.ToFrozenDictionary();

    public static IEnumerable<string> Names => byName.Keys;

    /// <summary>Returns -1 for an unknown name.</summary>
    public static int Index(string name) => byName.GetValueOrDefault(name, -1);

    /// <summary>
    /// Scans the table by value. Without a match the default pair has a null key, so Name(3) is
    /// null while Name(8) is "Widgets".
    /// </summary>
    public static string? Name(int index) => byName.FirstOrDefault(layer => layer.Value == index).Key;
}

using System.Collections.Frozen;

namespace Engine;

/// <summary>The types of walkable ground. Agents that may not cross one of them plan around it.</summary>
static class NavAreas
{
    public const int Walkable = 0, NotWalkable = 1;

    static readonly FrozenDictionary<string, int> byName = new Dictionary<string, int>
    {
        ["Walkable"] = Walkable, ["NotWalkable"] = NotWalkable, ["Jump"] = 2, ["FlyOver"] = 3, ["Grass"] = 4,
    }.ToFrozenDictionary();

    public static IEnumerable<string> Names => byName.Keys;

    public static int Index(string name) => byName.GetValueOrDefault(name, -1);
}

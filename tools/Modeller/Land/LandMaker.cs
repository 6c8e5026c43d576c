using Modeller.Land.Areas;

namespace Modeller.Land;

/// <summary>Makes the land: everything that stands in it, and its areas.</summary>
static class LandMaker
{
    public static void Make(string source, string made)
    {
        var things = Things.Make(source);
        things.Write(Path.Combine(made, "land"));
        foreach (string plan in Directory.GetFiles(Path.Combine(source, "areas"), "*.json").Order(StringComparer.Ordinal))
            Area.Read(plan, things).Write(Path.Combine(made, "areas"));
    }
}

namespace Modeller.Land;

/// <summary>Makes everything that stands in the land.</summary>
static class LandMaker
{
    public static void Make(string source, string made) => Things.Make(source).Write(Path.Combine(made, "land"));
}

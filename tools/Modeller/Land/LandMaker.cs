/*
 * Writes the things first, then reads, inspects and writes the areas in parallel, all sharing
 * those things.
 */
using Modeller.Land.Areas;

namespace Modeller.Land;

/// <summary>Makes the land: everything that stands in it, and its areas.</summary>
static class LandMaker
{
    public static void Make(string source, string made)
    {
        var things = Things.Make(source);
        things.Write(Path.Combine(made, "land"));
        Parallel.ForEach(Directory.GetFiles(Path.Combine(source, "areas"), "*.json"), plan =>
        {
            var area = Area.Read(plan, things);
            // An area with complaints throws before it is written; others may already be on disk.
            string[] complaints = [.. Inspection.Complaints(area)];
            if (complaints.Length > 0) throw new InvalidDataException(string.Join('\n', complaints));

            area.Write(Path.Combine(made, "areas"));
        });
    }
}

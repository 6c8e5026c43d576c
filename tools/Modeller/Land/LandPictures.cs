/*
 * Draws one sheet for each file of things and level of detail, then one picture for each view of
 * each area, straight from the sources.
 */
using Modeller.Land.Areas;

namespace Modeller.Land;

/// <summary>Draws what the land maker makes, for people who judge it: sheets of all things, and every area from its views.</summary>
static class LandPictures
{
    public static void Draw(string source, string folder)
    {
        Directory.CreateDirectory(folder);
        var things = Things.Make(source);
        foreach (var sheet in things.Descriptions.Values.GroupBy(thing => thing.File))
            for (int level = 0; level < 3; level++)
            {
                (Model, int)[] shown = [.. sheet.Select(thing => (things.All[thing.Name], level)).Where(thing => thing.Item1.Shapes(level).Any())];
                // Level 0 has no suffix, level 2 ends in " low low". Levels where nothing has
                // shapes get no sheet, and a sheet is at most five wide.
                if (shown.Length > 0)
                    Sheet.Draw(Path.Combine(folder, $"{sheet.Key}{string.Concat(Enumerable.Repeat(" low", level))}.png"), shown, Math.Min(5, shown.Length));
            }
        foreach (string file in Directory.GetFiles(Path.Combine(source, "areas"), "*.json"))
        {
            var area = Area.Read(file, things);
            var picture = new AreaPicture(area);
            foreach (var (name, view) in area.Plan.Views) picture.View(Path.Combine(folder, $"{area.Name} {name}.png"), view);
        }
    }
}

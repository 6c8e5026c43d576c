/*
 * Opens each template on a fresh stage for every window shape, with normal and with longer texts,
 * prints the distinct faults and reports success only if there were none.
 */
using Engine;

/// <summary>Checks all templates without drawing them.</summary>
sealed class Checker(string content)
{
    /// <summary>
    /// The shapes are 4:3, 16:9 and 21:9, which with both text lengths makes six stages per
    /// template.
    /// </summary>
    static readonly (int Width, int Height)[] windows = [(1024, 768), (1280, 720), (1680, 720)];

    public bool Run()
    {
        var names = new ContentFolder(content).Names("templates").Order(StringComparer.Ordinal).ToList();
        int faults = 0;
        foreach (string name in names)
            foreach (string fault in Faults(name).Distinct())
            {
                Console.WriteLine($"{name}: {fault}");
                faults++;
            }
        Console.WriteLine($"{names.Count} templates, {faults} faults");
        return faults == 0;
    }

    IEnumerable<string> Faults(string name)
    {
        foreach (var (width, height) in windows)
            foreach (bool isLong in new[] { false, true })
            {
                var stage = new Stage(content, [name], "", null, isLong);
                // The size is set before Open, whose frames then run at this size.
                using (stage.Game.Enter()) Screen.Resize(width, height);
                stage.Open();
                foreach (string fault in stage.Faults()) yield return isLong ? fault + " (with longer texts)" : fault;
            }
    }
}

/*
 * Draws a model with one row for each "Evolution" mesh or "Body", and four views in each row. It
 * uses the Idle clip if the model has one. People and Paper also serve the other sheets.
 */
using Modeller;

/// <summary>Draws every age of a model from four sides.</summary>
static class ModelSheet
{
    const int width = 480, height = 300;

    public static readonly Vector3 Paper = new(.87f, .81f, .70f);

    public static Picture Draw(string file)
    {
        var model = new ModelReader(file);
        string? clip = model.Clips.FirstOrDefault(name => name == "Idle");
        string[] rows = [.. model.Meshes.Where(name => name.StartsWith("Evolution") || name == "Body")];
        // The views are fitted to the corners of all rows together, so that every row has the same
        // scale and a small age looks small beside a large one.
        var all = model.Pose(rows, clip).Select(corner => corner.Position).ToList();
        var sheet = new Picture(width * 4, height * rows.Length);
        sheet.Fill(Paper);
        for (int row = 0; row < rows.Length; row++)
        {
            var studio = new Studio(model.Pose(rows[row] == "Body" ? People(model) : [rows[row]], clip)) { Ground = Paper };
            ReadOnlySpan<(float Yaw, float Pitch)> sides = [(58, 10), (90, 4), (8, 8), (215, 24)];
            for (int side = 0; side < 4; side++)
                sheet.Put(studio.Take(Viewpoint.Around(all, sides[side].Yaw, sides[side].Pitch, width / (float)height), width, height), side * width,
                    row * height);
        }
        return sheet;
    }

    /// <summary>
    /// Only these exact names count; those the model lacks are left out.
    /// </summary>
    public static string[] People(ModelReader model) => [.. model.Meshes.Where(name => name is "Body" or "Details" or "Hair 0")];
}

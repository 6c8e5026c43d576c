/*
 * Draws each described pose into its own cell, up to three in a row. Pose splits the work into
 * reading the model, adding a rider if one is wanted, choosing which corners the view must show,
 * and taking the picture. The first six words have fixed places, and the options after them may
 * come in any order.
 */
using System.Globalization;
using Modeller;

/// <summary>
/// Chosen poses side by side: "dinosaurs/Trex/Evolution2,Saddle/Roar/0.8/60", that is folder, model, meshes, clip, seconds
/// and yaw. Then may follow "black" for a silhouette, "at=NODE,RADIUS" for a close look, and "rider=CLIP" for somebody in the saddle.
/// </summary>
static class PoseRow
{
    const int width = 640, height = 440, columnCount = 3;

    public static Picture Draw(string made, string[] poses)
    {
        // At least one pose is needed, as the division below fails with zero columns. Five poses
        // give three columns and two rows.
        int columns = Math.Min(columnCount, poses.Length);
        var row = new Picture(width * columns, height * ((poses.Length + columns - 1) / columns));
        row.Fill(ModelSheet.Paper);
        Parallel.For(0, poses.Length, i => row.Put(Pose(made, poses[i].Split('/')), i % columns * width, i / columns * height));
        return row;
    }

    static Picture Pose(string made, string[] words)
    {
        var model = new ModelReader(Path.Combine(made, words[0], words[1] + ".glb"));
        float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
        string? Option(string name) => words.FirstOrDefault(word => word.StartsWith(name + "="))?[(name.Length + 1)..];
        string clip = words[3];
        float seconds = Number(words[4]);
        var corners = model.Pose(words[2].Split(','), clip, seconds);
        // The rider is posed at the same second as the mount and joins the corners before the view
        // is chosen, so the picture has room for both.
        if (Option("rider") is { } riding) corners.AddRange(Rider(made, riding, seconds, model.Place("saddleNode", clip, seconds)));

        var shown = corners.Select(corner => corner.Position).ToList();
        if (Option("at")?.Split(',') is { } at)
        {
            var middle = model.Place(at[0], clip, seconds).Translation;
            // This narrows only what the view is fitted to; the studio still gets all corners.
            shown = [.. shown.Where(place => Vector3.Distance(place, middle) < Number(at[1]))];
        }
        bool black = words.Contains("black");
        return new Studio(corners) { Ground = black ? Vector3.One : ModelSheet.Paper, LineDistance = black ? 0 : 1, Silhouette = black }
            .Take(Viewpoint.Around(shown, Number(words[5]), 10, width / (float)height), width, height);
    }

    // The game puts riders a little above the node.
    static IEnumerable<Vertex> Rider(string made, string clip, float seconds, Matrix4x4 saddle)
    {
        var rider = new ModelReader(Path.Combine(made, "people/Man.glb"));
        // The shift comes first in the product, so it follows the saddle's own upward direction
        // and tilts with it.
        var place = Matrix4x4.CreateTranslation(0, .2f, 0) * saddle;
        return rider.Pose(ModelSheet.People(rider), clip, seconds).Select(corner =>
            corner with { Position = Vector3.Transform(corner.Position, place), Normal = Vector3.TransformNormal(corner.Normal, place) });
    }
}

using System.Globalization;

namespace Modeller.Icons;

/// <summary>Pictures of the finished models: whole animals, their heads, and their shadows.</summary>
sealed class Portraits(string made, Vector3 ink, IReadOnlyList<(string Name, string Text)> heads)
{
    const int headPixels = 192, wide = 384, high = 272, signPixels = 96, outline = 4;

    /// <summary>
    /// How far above the lower edge animals have their feet, in pixels. In the middle of its picture, a long flat one would hang above the
    /// ground on which the others stand.
    /// </summary>
    const int feet = 23, feetOfShadow = 48;

    public IEnumerable<Func<Entry>> All()
    {
        foreach (string file in Files("dinosaurs"))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            var model = new Lazy<ModelReader>(() => new ModelReader(file));
            for (int age = 1; age <= 3; age++)
            {
                string[] mesh = [$"Evolution{age}"];
                string ageName = $"{name} {age}";
                yield return () => new("dino/" + ageName, Sticker(Whole(model.Value, mesh, -52, feet), wide, high));
                yield return () => new("portrait/" + ageName, Round(Sticker(Head(name, model.Value, mesh, -38), headPixels, headPixels)));
            }
            yield return () => new("shade/" + name, Shadow(Whole(model.Value, ["Evolution2"], -90, feetOfShadow), wide, high));
            yield return () => new("genus/" + name, Round(Shadow(Head(name, model.Value, ["Evolution2"], -78, roars: true), signPixels, signPixels)));
        }
    }

    IEnumerable<string> Files(string folder) =>
        Directory.Exists(Path.Combine(made, folder)) ? Directory.GetFiles(Path.Combine(made, folder), "*.glb").Order(StringComparer.Ordinal) : [];

    sealed record View(List<Vertex> Corners, List<Vector3> Shown, float Yaw, float Pitch, float Margin, int? Feet = null);

    static View Whole(ModelReader model, string[] meshes, float yaw, int feet)
    {
        const float wingsUp = .35f, flyingYaw = -60;
        bool flies = model.Clips.Contains("Fly");
        var corners = flies ? model.Pose(meshes, "Fly", wingsUp) : model.Pose(meshes, "Idle");
        return new(corners, [.. corners.Select(corner => corner.Position)], flies ? flyingYaw : yaw, 8, 1.06f, flies ? null : feet);
    }

    /// <param name="roars">With open jaws even a shadow is known as a head.</param>
    View Head(string name, ModelReader model, string[] meshes, float yaw, bool roars = false)
    {
        const float usual = .3f, secondsToOpenJaws = 1.5f;
        var (clip, at) = roars && model.Clips.Contains("Roar") ? ("Roar", secondsToOpenJaws) : ("Idle", 0);
        var corners = model.Pose(meshes, clip, at);
        var head = model.Place("Head", clip, at).Translation;
        float share = heads.Where(pair => name.StartsWith(pair.Name, StringComparison.Ordinal))
            .Select(pair => float.Parse(pair.Text, CultureInfo.InvariantCulture)).FirstOrDefault(usual);
        float reach = corners.Max(corner => corner.Position.Y) * share;
        return new(corners, [.. corners.Select(corner => corner.Position).Where(place => Vector3.Distance(place, head) < reach)], yaw, 6, 1.2f);
    }

    /// <summary>With the same dark outline as all other pictures.</summary>
    Picture Sticker(View view, int width, int height)
    {
        var seen = Take(view, new Studio(view.Corners), width, height);
        return Pixels.Paint(width, height, (x, y) => Pixels.Multiplied(Brighter(seen[x, y])) + new Vector4(ink, 1) * Near(seen, x, y) * (1 - seen[x, y].W));
    }

    /// <summary>Brightens models, because pictures are seen on bright surfaces and at a smaller size.</summary>
    static Vector4 Brighter(Vector4 colour) => new(MathF.Pow(colour.X, .8f), MathF.Pow(colour.Y, .8f), MathF.Pow(colour.Z, .8f), colour.W);

    /// <summary>Cut out as a disc, to stand in a round frame.</summary>
    static Picture Round(Picture picture)
    {
        float radius = picture.Width / 2f;
        return Pixels.Paint(picture.Width, picture.Height, (x, y) =>
            Pixels.Multiplied(picture[x, y]) * Math.Clamp(radius - Vector2.Distance(new(x + .5f, y + .5f), new(radius, radius)), 0, 1));
    }

    /// <summary>The share of a circle with the outline's width that covers the shape at a pixel.</summary>
    static float Near(Picture shape, int x, int y)
    {
        if (shape[x, y].W == 1) return 1;

        float touched = 0;
        for (int dy = -outline; dy <= outline; dy++)
            for (int dx = -outline; dx <= outline; dx++)
            {
                int u = x + dx, v = y + dy;
                if (u < 0 || v < 0 || u >= shape.Width || v >= shape.Height) continue;

                touched = MathF.Max(touched, shape[u, v].W * Math.Clamp(outline - MathF.Sqrt(dx * dx + dy * dy), 0, 1));
            }
        return touched;
    }

    static Picture Shadow(View view, int width, int height)
    {
        var seen = Take(view, new Studio(view.Corners) { Silhouette = true }, width, height);
        return Pixels.Paint(width, height, (x, y) => new Vector4(seen[x, y].W));
    }

    static Picture Take(View view, Studio studio, int width, int height)
    {
        var seen = studio.Take(Viewpoint.Around(view.Shown, view.Yaw, view.Pitch, width / (float)height, view.Margin), width, height);
        if (view.Feet is not { } feet) return seen;

        int below = Enumerable.Range(0, height).First(row => Enumerable.Range(0, width).Any(x => seen[x, height - 1 - row].W > 0));
        int down = Math.Max(0, below - feet);
        return Pixels.Paint(width, height, (x, y) => y < down ? default : Pixels.Multiplied(seen[x, y - down]));
    }
}

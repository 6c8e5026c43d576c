/*
 * Renders an area to image files, either in perspective from a given eye or straight down as a
 * map. View and Map each set up a Canvas, then fill it with arrays of corners in world space,
 * three to a triangle, and save it. Things, with Details for small plants, yields what stands on
 * the land, and GroundAround yields tiles of ground and water. Both coarsen with distance from the
 * eye, and each has its own way of telling that a map is wanted. Corners are built lazily, while
 * the canvas takes them.
 */
using static System.MathF;

namespace Modeller.Land.Areas;

/// <summary>Shows an area as a player would see it, and from above as its map.</summary>
sealed class AreaPicture(Area area)
{
    /// <summary>
    /// Surface layer names are looked up here without a check, as are Shallow and Deep, so a plan
    /// that lacks one of them fails while the ground is built. Only Peak may be missing.
    /// </summary>
    readonly Dictionary<string, Vector3> colours = area.Plan.Colours.ToDictionary(pair => pair.Key, pair => Paint.Read(pair.Value));

    /// <summary>A view is x, z, yaw and pitch in degrees, and how high the eye is above the ground.</summary>
    public void View(string path, float[] view, int width = 1280, int height = 720)
    {
        // Over water the eye is measured from the surface at height 0, not from the bed: above a
        // bed at -5, a height of 2 puts it at 2.
        var eye = new Vector3(view[0], Max(0, area.Ground.At(view[0], view[1])) + view[4], view[1]);
        float yaw = view[2] * PI / 180, pitch = view[3] * PI / 180;
        // Yaw 0 looks north and 90 east; positive pitch looks up. The vector has length 1, so the
        // dot products in Things and Details are distances in front of the eye.
        var ahead = new Vector3(Sin(yaw) * Cos(pitch), Sin(pitch), Cos(yaw) * Cos(pitch));
        var canvas = new Canvas(width, height, Light());
        canvas.Look(eye, eye + ahead, 55);
        // Kept as an array because it is gone through twice, for shadows and for drawing; the
        // iterator would otherwise build every corner again.
        var near = Things(eye, ahead, 420).ToArray();
        canvas.CastShadows(near, eye + new Vector3(ahead.X, 0, ahead.Z) * 70, 110, 4096);
        foreach (var corners in near) canvas.Add(corners);
        foreach (var corners in GroundAround(eye)) canvas.Add(corners);
        canvas.Save(path);
    }

    /// <summary>The whole area from straight above, north at the top.</summary>
    public void Map(string path, int size = 1024)
    {
        const float High = 12000;
        var canvas = new Canvas(size, size, Light() with { FogPerUnit = 0 });
        // This is the full angle in degrees that just spans the area at height 0: twice the
        // arctangent of 512 / 12000, about 4.9. The eye stands one unit south, so the line of
        // sight is not quite vertical.
        canvas.Look(new(0, High, -1), Vector3.Zero, Atan(Ground.Size / 2 / High) * 360 / PI);
        // The zero direction is what makes Things draw a map; the reach is then not looked at.
        // GroundAround goes by the height of the eye instead.
        foreach (var corners in Things(Vector3.Zero, Vector3.Zero, 9999)) canvas.Add(corners);
        foreach (var corners in GroundAround(new(0, High, 0))) canvas.Add(corners);
        canvas.Save(path);
    }

    Light Light()
    {
        var light = area.Plan.Light;
        Vector3 Of(float[]? numbers, Vector3 usual) => numbers is { } n ? new(n[0], n[1], n[2]) : usual;
        return new(Shape.Unit(Of(light.ToSun, new(-0.7f, 0.52f, -0.36f))), Of(light.Sun, new Vector3(1, 0.84f, 0.62f) * 1.65f),
            Of(light.Sky, new Vector3(0.46f, 0.6f, 0.92f) * 0.7f),
            Of(light.Ground, new Vector3(0.42f, 0.42f, 0.26f) * 0.38f), Paint.Read(light.Fog), Paint.Read(light.Zenith), light.FogPerUnit);
    }

    IEnumerable<Corner[]> Things(Vector3 eye, Vector3 ahead, float reach)
    {
        bool map = ahead == Vector3.Zero;
        foreach (var (model, place) in area.Settlement.Standing(area.Ground))
            if (Visible(place.Translation, 30)) yield return Placed(model, map ? 1 : 0, place);
        foreach (var tree in area.Planting.Trees)
        {
            float far = (tree.Position - eye).Length();
            if (!Visible(tree.Position, 12)) continue;
            int level = map ? 2 : far < 70 ? 0 : far < 170 ? 1 : 2;
            yield return Placed(area.Things.All[tree.Thing], level,
                Matrix4x4.CreateScale(tree.Scale) * Matrix4x4.CreateRotationY(tree.Yaw) * Matrix4x4.CreateTranslation(tree.Position), tree.Tint);
        }
        if (!map) foreach (var tuft in Details(eye, ahead)) yield return tuft;

        // Distance and direction count only outside the map. Size allows for a thing's extent: a
        // tree 10 units behind the eye is kept, one 13 behind is dropped.
        bool Visible(Vector3 at, float size) => map || (at - eye).Length() < reach && Vector3.Dot(at - eye, ahead) > -size;
    }

    IEnumerable<Corner[]> Details(Vector3 eye, Vector3 ahead)
    {
        const float Reach = 50;
        for (int kind = 0; kind < area.Terrain.Details.Count; kind++)
            for (int row = 0; row < area.Terrain.DetailResolution; row++)
                for (int column = 0; column < area.Terrain.DetailResolution; column++)
                {
                    float x = column * Ground.Cell - Ground.Size / 2, z = row * Ground.Cell - Ground.Size / 2;
                    int count = area.Terrain.Details[kind].Counts[row, column];
                    // The eye's own height is used for the cell, so only horizontal distance
                    // matters. Cells up to about 3 behind are kept, as their plants may be
                    // scattered forward.
                    if (count == 0 || Abs(x - eye.X) > Reach || Abs(z - eye.Z) > Reach || Vector3.Dot(new Vector3(x, eye.Y, z) - eye, ahead) < -3) continue;

                    var plant = area.Terrain.Details[kind].Prototype;
                    for (int i = 0; i < count; i++)
                    {
                        float px = x + Ripples.Scatter(column, row, i * 5 + kind) * Ground.Cell, pz = z + Ripples.Scatter(column, row, i * 5 + kind + 1) * Ground.Cell;
                        var place = Matrix4x4.CreateScale(float.Lerp(plant.MinHeight, plant.MaxHeight,
                            Ripples.Scatter(column, row, i))) * Matrix4x4.CreateRotationY(Ripples.Scatter(column, row, i
                            + 3) * Tau) * Matrix4x4.CreateTranslation(px, area.Ground.At(px, pz), pz);
                        yield return Placed(area.Things.All[Path.GetFileName(plant.Look)], (new Vector3(px, eye.Y, pz) - eye).Length() < 18 ? 0 : 1, place);
                    }
                }
    }

    /// <summary>
    /// Falls back to the next finer level while the wanted one has no shapes; if level 0 has none
    /// either, the result is empty. The corners go into a new array, so the model can be placed
    /// again.
    /// </summary>
    static Corner[] Placed(Model model, int level, Matrix4x4 place, Vector3? tint = null)
    {
        while (level > 0 && !model.Shapes(level).Any()) level--;
        Corner[] corners = [.. model.Shapes(level).SelectMany(shape => shape.Corners)];
        for (int i = 0; i < corners.Length; i++)
            corners[i] = corners[i] with
            {
                Position = Vector3.Transform(corners[i].Position, place),
                Normal = Shape.Unit(Vector3.TransformNormal(corners[i].Normal, place)),
                Colour = corners[i].Colour * (tint ?? Vector3.One)
            };
        return corners;
    }

    IEnumerable<Corner[]> GroundAround(Vector3 eye)
    {
        const int Tile = 32;
        bool map = eye.Y > 5000;
        for (int z = -Ground.Size / 2; z < Ground.Size / 2; z += Tile)
            for (int x = -Ground.Size / 2; x < Ground.Size / 2; x += Tile)
            {
                float far = new Vector2(x + Tile / 2 - eye.X, z + Tile / 2 - eye.Z).Length();
                // The step has to divide the tile evenly, or the tile would end short of its
                // neighbour: 32 / 0.5 gives 64 cells a side, 32 / 4 gives 8.
                yield return GroundTile(x, z, Tile, map ? 2 : far < 60 ? 0.5f : far < 150 ? 1 : far < 330 ? 2 : 4);
            }
    }

    Corner[] GroundTile(int left, int low, int tile, float step)
    {
        int side = (int)(tile / step);
        var points = new Corner[(side + 1) * (side + 1)];
        var water = new Corner[points.Length];
        for (int row = 0; row <= side; row++)
            for (int column = 0; column <= side; column++)
            {
                float x = left + column * step, z = low + row * step, y = area.Ground.At(x, z);
                points[row * (side + 1) + column] = new(new(x, y, z), area.Ground.Normal(x, z), GroundColour(x, z), 0, 0);
                // Runs from Shallow at the waterline towards Deep: 2 units down, 1 - e^-1.1 is
                // about 0.67 of the way.
                var wet = Vector3.Lerp(colours["Shallow"], colours["Deep"], 1 - Exp(0.55f * Min(0, y)));
                water[row * (side + 1) + column] = new(new(x, 0, z), Vector3.UnitY, y > -0.18f ? Vector3.One : wet, 0, 0);
            }
        var corners = new List<Corner>();
        for (int row = 0; row < side; row++)
            for (int column = 0; column < side; column++)
            {
                int a = row * (side + 1) + column, b = a + 1, c = a + side + 1, d = c + 1;
                // The order a, c, b makes the cross product in Add point upwards; reversed, the
                // flat normal would work against the smooth one.
                Add(points, a, c, b);
                Add(points, b, c, d);
                // One corner at or below 0 is enough for the whole cell to get water. Its corners
                // bypass Add and so keep their upright normals, without facets.
                if (Min(Min(points[a].Position.Y, points[b].Position.Y), Min(points[c].Position.Y, points[d].Position.Y)) > 0) continue;
                corners.AddRange([water[a], water[c], water[b], water[b], water[c], water[d]]);
            }
        return [.. corners];

        void Add(Corner[] from, int a, int b, int c)
        {
            // Half of the light comes from the flat triangle: facets show, but softly.
            var flat = Shape.Unit(Vector3.Cross(from[b].Position - from[a].Position, from[c].Position - from[a].Position));
            foreach (int i in (ReadOnlySpan<int>)[a, b, c]) corners.Add(from[i] with { Normal = Shape.Unit(from[i].Normal + flat) });
        }
    }

    Vector3 GroundColour(float x, float z)
    {
        var sum = Vector3.Zero;
        // Surface samples lie at half units. For x = 10.2, left is 9.5 and u is 0.7, so the sample
        // at 10.5 weighs more.
        float left = Floor(x - 0.5f) + 0.5f, low = Floor(z - 0.5f) + 0.5f, u = x - left, v = z - low;
        for (int layer = 0; layer < Surface.Layers.Length; layer++)
        {
            float near = float.Lerp(area.Surface.At(left, low, layer), area.Surface.At(left + 1, low, layer), u),
                far = float.Lerp(area.Surface.At(left, low + 1, layer), area.Surface.At(left + 1, low + 1, layer), u);
            // The sum is not divided by the total weight, so the brightness holds only where the
            // layers' shares add up to 1.
            sum += colours[Surface.Layers[layer]] * float.Lerp(near, far, v);
        }
        float height = area.Ground.At(x, z);
        // The limits run downwards: the brook's colour grows as the distance falls from 0.3 to
        // -0.7.
        sum = Vector3.Lerp(sum, colours["Shallow"], Curves.Step(0.3f, -0.7f, area.Ground.BrookMap.Distance(x, z)));
        if (colours.TryGetValue("Peak", out var peak)) sum = Vector3.Lerp(sum, peak, Curves.Step(95, 115, height + 12 * Ripples.At(x / 20, z / 20, 4)));
        return sum * (0.95f + 0.07f * Ripples.At(x * 0.8f, z * 0.8f, 6));
    }
}

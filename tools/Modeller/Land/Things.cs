using System.Text.Json;
using System.Text.Json.Nodes;

namespace Modeller.Land;

/// <summary>All things of the land, made from their descriptions.</summary>
public sealed class Things
{
    const int levels = 4;

    readonly SortedDictionary<string, Model> models = new(StringComparer.Ordinal);

    public IReadOnlyDictionary<string, Model> All => models;
    public Dictionary<string, Description> Descriptions { get; } = [];

    /// <summary>How far a thing reaches from its middle over the ground.</summary>
    public float Reach(string name) =>
        models[name].Shapes(0).SelectMany(shape => shape.Corners).Where(corner => corner.Position.Y < 2)
            .Select(corner => new Vector2(corner.Position.X, corner.Position.Z).Length()).DefaultIfEmpty().Max();

    /// <summary>Reads every description file; each names its things and how they are made.</summary>
    public static Things Make(string folder)
    {
        var reading = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        var wishes = Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal)
            .SelectMany(file => JsonNode.Parse(File.ReadAllText(file), null, reading)!.AsObject()
                .Select(entry => new Description(Path.GetFileNameWithoutExtension(file), entry.Key, entry.Value!.AsObject()))).ToArray();
        var made = new Model[wishes.Length];
        Parallel.For(0, wishes.Length, i => made[i] = Make(wishes[i]));
        var things = new Things();
        for (int i = 0; i < wishes.Length; i++)
        {
            things.models.Add(wishes[i].Name, made[i]);
            things.Descriptions.Add(wishes[i].Name, wishes[i]);
        }
        return things;
    }

    /// <summary>The solid part of a thing at the height of a body: leaves and snow are no obstacle.</summary>
    public (float Radius, float Height) Trunk(string name)
    {
        var wish = Descriptions[name];
        Corner[] stiff = [.. models[name].Shapes(0).SelectMany(shape => shape.Corners).Where(corner => corner.Sway == 0)];
        float[] reach = [.. stiff.Where(corner => corner.Position.Y is > 0.3f and < 1.8f)
            .Select(corner => new Vector2(corner.Position.X, corner.Position.Z).Length())];
        float radius = wish.Number("trunk", reach.Length == 0 ? 0 : reach.Average());
        return radius < 0.08f ? (0, 0) : (MathF.Round(radius, 2), MathF.Round(stiff.Max(corner => corner.Position.Y), 1));
    }

    static Model Make(Description wish)
    {
        if (!Recipes.All.TryGetValue(wish.Shape, out var recipe)) throw new InvalidDataException($"{wish.Name}: there is no shape {wish.Shape}");

        var model = new Model();
        int before = int.MaxValue, kept = 0;
        for (int level = 0; level < levels; level++)
        {
            var draft = new Model();
            recipe(new Bench(draft, wish, level));
            int triangles = draft.Parts.Sum(part => part.Shape.Triangles);
            // A level that saves little is none.
            if (triangles > before * 0.75f) continue;

            before = triangles;
            Occlusion.Bake([.. draft.Parts.Select(part => part.Shape)]);
            model.Parts.AddRange(draft.Parts.Select(part => part with { Level = kept }));
            model.Marks.AddRange(draft.Marks);
            model.Movements.AddRange(draft.Movements);
            kept++;
        }
        return model;
    }

    public void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        Parallel.ForEach(models, thing =>
        {
            ModelFile.Write(Path.Combine(folder, thing.Key + ".glb"), thing.Key, thing.Value);
            // What moves or is hidden by itself also has a file of its own, standing in its pivot.
            foreach (var part in thing.Value.Parts.GroupBy(part => part.Name).Skip(1))
            {
                var alone = new Model();
                alone.Parts.AddRange(part);
                Directory.CreateDirectory(Path.Combine(folder, thing.Key));
                ModelFile.Write(Path.Combine(folder, thing.Key, part.Key + ".glb"), part.Key, alone, true);
            }
        });
    }
}

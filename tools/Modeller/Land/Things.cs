using System.Numerics;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Modeller.Land;

/// <summary>All things of the land, made from their descriptions.</summary>
public sealed class Things
{
    const int Levels = 3;

    readonly SortedDictionary<string, Model> models = new(StringComparer.Ordinal);

    public IReadOnlyDictionary<string, Model> All => models;
    public Dictionary<string, Description> Descriptions { get; } = [];

    /// <summary>How far a thing reaches from its middle over the ground.</summary>
    public float Reach(string name) =>
        models[name].Shapes(0).SelectMany(shape => shape.Corners).Where(corner => corner.Position.Y < 2).Select(corner => new Vector2(corner.Position.X, corner.Position.Z).Length()).DefaultIfEmpty().Max();

    /// <summary>Reads every description file; each names its things and how they are made.</summary>
    public static Things Make(string folder)
    {
        var reading = new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };
        var wishes = Directory.GetFiles(folder, "*.json").Order(StringComparer.Ordinal)
            .SelectMany(file => JsonNode.Parse(File.ReadAllText(file), null, reading)!.AsObject().Select(entry => new Description(Path.GetFileNameWithoutExtension(file), entry.Key, entry.Value!.AsObject()))).ToArray();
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

    static Model Make(Description wish)
    {
        if (!Recipes.All.TryGetValue(wish.Shape, out var recipe)) throw new InvalidDataException($"{wish.Name}: there is no shape {wish.Shape}");

        var model = new Model();
        int before = int.MaxValue;
        for (int level = 0; level < Levels; level++)
        {
            recipe(new Bench(model, wish, level));
            int triangles = model.Shapes(level).Sum(shape => shape.Triangles);
            // A level that saves little is none.
            if (triangles > before * 0.75f) model.Parts.RemoveAll(part => part.Level == level);
            else before = triangles;
        }
        for (int level = 0; level < Levels; level++) Occlusion.Bake([.. model.Shapes(level)]);
        return model;
    }

    public void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        Parallel.ForEach(models, thing => ModelFile.Write(Path.Combine(folder, thing.Key + ".glb"), thing.Key, thing.Value));
    }
}

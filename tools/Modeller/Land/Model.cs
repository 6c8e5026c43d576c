
namespace Modeller.Land;

/// <summary>One thing of the land: its parts, each in up to three levels of detail, and places marked for the game.</summary>
public sealed class Model
{
    public List<Part> Parts { get; } = [];
    public List<Mark> Marks { get; } = [];
    public List<Movement> Movements { get; } = [];

    /// <summary>The finest level is 0. Every shape is built in the space of the whole thing.</summary>
    public sealed record Part(string Name, int Level, Vector3 Pivot, Shape Shape)
    {
        public string FullName => Name + string.Concat(Enumerable.Repeat(" low", Level));
    }

    public sealed record Mark(string Name, Vector3 Position, float Yaw);

    /// <summary>What the parts do in some seconds, and which methods of the game are called meanwhile.</summary>
    public sealed record Movement(string Name, float Seconds, bool Loops, (float Time, string Name)[] Events, (string Part, Func<float, Place> At)[] Parts);

    /// <summary>How far a part is from where it rests: moved, and turned by degrees about x, y and z.</summary>
    public readonly record struct Place(Vector3 Move, Vector3 Turn = default);

    public IEnumerable<Shape> Shapes(int level) => Parts.Where(part => part.Level == level).Select(part => part.Shape);
}

/// <summary>What a recipe works with: the description of the thing, and the model it adds to.</summary>
public sealed class Bench(Model model, Description wish, int level)
{
    public Description Wish { get; } = wish;
    public int Level { get; } = level;
    public bool Fine => Level == 0;
    public bool Coarse => Level > 1;

    /// <summary>So far away that a tree is a speck.</summary>
    public bool Coarsest => Level > 2;

    /// <summary>A part of its own that can move or be hidden; it turns about its pivot.</summary>
    public Shape Part(string name, Vector3 pivot = default)
    {
        var shape = new Shape(Wish.Seed);
        model.Parts.Add(new(name, Level, pivot, shape));
        return shape;
    }

    /// <summary>An empty place that the game finds by its name.</summary>
    public void Mark(string name, Vector3 position, float yaw = 0)
    {
        if (Fine) model.Marks.Add(new(name, position, yaw));
    }

    /// <summary>Parts named here move as their functions say, which are asked for the seconds since the beginning.</summary>
    public void Move(string name, float seconds, bool loops, (float Time, string Name)[] events, params (string Part, Func<float, Model.Place> At)[] parts)
    {
        if (Fine) model.Movements.Add(new(name, seconds, loops, events, parts));
    }
}

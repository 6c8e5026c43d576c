namespace Modeller.Creatures;

/// <summary>Something hard or thin that sits on a skin: a horn, a fin, an eye.</summary>
sealed record Feature(Line Line, BodyPart On);

/// <summary>How the skin is marked. Two broad scales of the belly are so long, as a share of the trunk's thickness.</summary>
sealed record Pattern(string Kind = "none", float Belly = .42f, float Frequency = 1, float Amount = .5f, float Face = .12f, float Scales = .8f);

/// <summary>What a creature is built from, at one age.</summary>
sealed class Anatomy(string name, string species, string kind, float scale)
{
    public string Name => name;
    /// <summary>What its clips are called after.</summary>
    public string Species => species;
    public string Kind => kind;
    /// <summary>Metres for each unit of the description.</summary>
    public float Scale => scale;
    public Skeleton Skeleton { get; } = new(name);
    public Palette Palette { get; } = new(name);
    public Pattern Pattern { get; set; } = new();
    public Growth Growth { get; set; } = Growth.Adult;
    public List<BodyPart> Parts { get; } = [];
    public List<Feature> Features { get; } = [];
    public Saddle? Saddle { get; set; }

    public BodyPart Body => Parts[0];
    public bool IsHuman => kind == "human";

    public bool OnHead(int joint)
    {
        for (; joint >= 0; joint = Skeleton[joint].Parent)
            if (Skeleton[joint].Name == "skull") return true;
        return false;
    }

    /// <summary>Where a written place is on this body.</summary>
    public Vector3 Grown(int joint, Vector3 place) =>
        OnHead(joint) ? Growth.OfHead(Skeleton[Skeleton["skull"]].Place, place) : IsHuman ? Growth.OfBody(place, IsOfPair(joint)) : place;

    /// <summary>What a written shape is on this body.</summary>
    public Shape Fit(int joint, Shape shape) =>
        OnHead(joint) ? Growth.OfHead(Skeleton[Skeleton["skull"]].Place, shape) : IsHuman ? Growth.OfBody(shape, IsOfPair(joint)) : shape;

    bool IsOfPair(int joint) => Skeleton[joint].Mirror != joint;

    /// <summary>The joints that move a place on the skin.</summary>
    public Weights WeightsAt(BodyPart part, Vector3 place) => SkinWeights.At(this, part, place);
}

namespace Modeller.Creatures;

/// <summary>What the solver must know about a body before it can move it.</summary>
sealed class Rig
{
    public string Species { get; }
    public string Kind { get; }
    public Skeleton Skeleton { get; }
    /// <summary>The height of the hip: the measure of all distances in clips.</summary>
    public float Height { get; }
    public float LegLength { get; }
    public List<Limb> Limbs { get; } = [];

    public int Belly { get; }
    public int Chest { get; }
    public int Skull { get; }
    public int[] Neck { get; }
    public int[] Tail { get; }
    public int[] Wing { get; }
    public int[] Web { get; }
    /// <summary>The left shoulder of arms that do not carry; below zero without any.</summary>
    public int Arm { get; } = -1;
    /// <summary>How thick each joint is when it lies on the ground.</summary>
    public float[] Thickness { get; }

    /// <summary>Samples of the skin, to find the ground with.</summary>
    public Vertex[] Trunk { get; }
    public Vector3[] Head { get; }
    public Vector3 Muzzle { get; }

    /// <summary>How far it must bend until its mouth touches the ground.</summary>
    public float BowReach { get; set; } = 1;

    public Tuning Tuning { get; }

    public bool IsFourLegged => Kind is "four" or "wing" or "crawl";
    public bool IsHuman => Kind == "human";
    public bool HasWings => Kind == "wing";
    public bool HasArms => Kind is "two" or "human" && Arm >= 0;

    public Rig(Anatomy anatomy, Skeleton skeleton, IReadOnlyList<Vertex> corners, Tuning tuning)
    {
        Species = anatomy.Species;
        Kind = anatomy.Kind;
        Skeleton = skeleton;
        Tuning = tuning;
        Belly = skeleton[IsHuman ? "waist" : "belly"];
        Chest = skeleton["chest"];
        Skull = skeleton["skull"];
        Neck = skeleton.Chain("neck");
        Tail = skeleton.Chain("tail");
        Web = skeleton.Chain("web");
        Wing = HasWings ? [.. new[] { "shoulder", "elbow", "wrist", "f2", "f3" }.Select(name => skeleton[name])] : [];
        if (Kind is "two" or "human") Arm = skeleton["shoulder"];

        AddLimbs(corners);
        Height = HasWings ? tuning.StandingHeight : skeleton.Root.Place.Y;
        LegLength = Kind is "wing" or "crawl" ? Height : skeleton[Limbs[0].Hip].Place.Y;

        int jaw = skeleton.Has("jaw") ? skeleton["jaw"] : -1;
        Trunk = [.. corners.Where((corner, i) => i % 5 == 0 && (corner.Weights.A == 0 || corner.Weights.A == Belly || corner.Weights.A == Chest))];
        Head = [.. corners.Where((corner, i) => i % 7 == 0 && (corner.Weights.A == Skull || corner.Weights.A == jaw)).Select(corner => corner.Position)];
        Muzzle = corners.Where(corner => corner.Weights.A == Skull).Select(corner => corner.Position).MaxBy(place => place.Z - place.Y * .5f) - new Vector3(0, jaw < 0 ? 0 : .04f * Height, 0);
        Thickness = [.. Enumerable.Range(0, skeleton.Count).Select(joint => ThicknessOf(joint, corners))];
    }

    void AddLimbs(IReadOnlyList<Vertex> corners)
    {
        void Add(string hip, bool hasFoot, bool isFore)
        {
            foreach (bool right in (ReadOnlySpan<bool>)[false, true]) Limbs.Add(new(Skeleton, corners, Limbs.Count, hip, right, hasFoot, isFore));
        }
        Add("thigh", Kind != "crawl", false);
        if (Kind != "two") Add("shoulder", Kind == "four", true);
    }

    float ThicknessOf(int joint, IReadOnlyList<Vertex> corners)
    {
        var place = Skeleton[joint].Place;
        float radius = Skeleton[joint].Radius, thickness = HasWings && Skeleton.Kind(joint) is "f2" or "f3" or "tip" ? .35f : radius * (Skeleton.Kind(joint) == "hand" ? 2 : .9f);
        if (!Tail.Contains(joint)) return thickness;

        // Clubs and fins hang lower than the bone.
        var below = corners.Where(corner => corner.Weights.A == Skeleton[joint].Parent && MathF.Abs(corner.Position.Z - place.Z) < 2 * radius + .2f);
        return MathF.Max(thickness, below.Select(corner => place.Y - corner.Position.Y).DefaultIfEmpty(0).Max());
    }
}

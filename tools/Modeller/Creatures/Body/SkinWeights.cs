namespace Modeller.Creatures;

/// <summary>Each joint moves the skin near its own flesh, and neighbours share.</summary>
static class SkinWeights
{
    public static Weights At(Anatomy anatomy, BodyPart part, Vector3 place)
    {
        var skeleton = anatomy.Skeleton;
        place.X = MathF.Abs(place.X);
        if (anatomy.Kind is not ("wing" or "crawl") && Sole(skeleton, place) is { } sole) return Weights.Of(sole);

        Span<float> shares = stackalloc float[skeleton.Count];
        shares.Clear();
        float nearest = part.Moving.Min(flesh => flesh.Shape.Distance(place));
        float soft = anatomy.IsHuman ? .45f : 1; // arms hang close to the trunk, and must leave it without being pulled flat
        foreach (var flesh in part.Moving)
        {
            float share = MathF.Exp((nearest - flesh.Shape.Distance(place)) / (soft * Softness(skeleton, flesh.Joint) * flesh.Shape.Thickness));
            shares[flesh.Joint] = MathF.Max(shares[flesh.Joint], share);
        }

        // A left or right joint would tear the seam in the middle open.
        for (int i = 0; i < shares.Length; i++)
            if (skeleton[i].Mirror != i) shares[i] *= Curves.Step(0, .3f * skeleton.Root.Radius, place.X) + 1e-6f;
        return Strongest(shares);
    }

    // The sole is stiff, else it would creep over the ground.
    static int? Sole(Skeleton skeleton, Vector3 place)
    {
        foreach (string name in (ReadOnlySpan<string>)["ball", "palm"])
        {
            if (!skeleton.Has(name)) continue;
            var joint = skeleton[skeleton[name]];
            if (place.Y < joint.Place.Y * 1.1f && Vector3.Distance(place, joint.Place) < 5 * joint.Radius) return skeleton[name];
        }
        return null;
    }

    static float Softness(Skeleton skeleton, int joint) => skeleton.Kind(joint) switch
    {
        "ball" or "palm" or "ankle" or "wrist" => .18f,
        "thigh" or "shoulder" => .6f,
        _ => joint == 0 ? .6f : .36f,
    };

    static Weights Strongest(Span<float> shares)
    {
        Span<int> joints = stackalloc int[4];
        Span<float> values = stackalloc float[4];
        float sum = 0;
        for (int k = 0; k < 4; k++)
        {
            int best = 0;
            for (int i = 1; i < shares.Length; i++)
                if (shares[i] > shares[best]) best = i;
            (joints[k], values[k]) = (best, shares[best]);
            sum += shares[best];
            shares[best] = 0;
        }
        return new(joints[0], joints[1], joints[2], joints[3], new Vector4(values[0], values[1], values[2], values[3]) / sum);
    }
}

using System.Numerics;

namespace Engine;

/// <summary>The two bones of an arm or leg, and the point of the hand or foot that should arrive at a goal.</summary>
sealed record LimbJoints(int Root, int Middle, int End, int Point, Vector3 BendsToward, bool StandsOnGround)
{
    /// <summary>Starts at the attachment with the limb's name, goes up to where left and right meet, and takes the two longest bones.</summary>
    public static LimbJoints? Find(ModelFile model, Limb limb)
    {
        int point = model.NodeIndex(limb.ToString());
        if (point < 0) return null;

        string name = limb.ToString(), twin = name.StartsWith("Left") ? "Right" + name[4..] : "Left" + name[5..];
        var otherSide = Above(model, model.NodeIndex(twin)).ToHashSet();
        int[] chain = [.. Above(model, point).TakeWhile(node => !otherSide.Contains(node)).Reverse()];
        if (chain.Length < 3) return null;

        float Length(int joint) => model.Nodes[joint].Position.Length();
        int first = Enumerable.Range(0, chain.Length - 2).MaxBy(i => Length(chain[i + 1]) + Length(chain[i + 2]));
        bool isFoot = limb is Limb.LeftFoot or Limb.RightFoot;
        float height = HeightOf(model, point), reach = HeightOf(model, chain[first]);
        return new LimbJoints(chain[first], chain[first + 1], chain[first + 2], point, isFoot ? Vector3.UnitZ : -Vector3.UnitZ, isFoot || height < reach * 0.3f);
    }

    static float HeightOf(ModelFile model, int node) => Above(model, node).Prepend(node).Sum(joint => model.Nodes[joint].Position.Y);

    static IEnumerable<int> Above(ModelFile model, int node)
    {
        while (node >= 0 && (node = model.Nodes[node].Parent) >= 0) yield return node;
    }
}

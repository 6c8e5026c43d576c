using System.Numerics;

namespace Engine;

/// <summary>Stays in the middle of several objects, so that cameras can look at all of them. Destroyed members are ignored.</summary>
public sealed class TargetGroup : Component
{
    public List<GroupMember> members = [];

    /// <summary>The distance from the middle to the farthest member.</summary>
    public float Radius
    {
        get
        {
            float radius = 0;
            foreach (var member in members)
                if (member.target.Alive() is { } target && member.weight > 0)
                    radius = Math.Max(radius, Vector3.Distance(target.Position, Object.Position) + member.radius);
            return radius;
        }
    }

    public void Add(SceneObject target, float weight = 1, float radius = 1)
    {
        members.RemoveAll(static member => member.target.Alive() is null); // whoever has added them may never learn that they are gone
        members.Add(new GroupMember { target = target, weight = weight, radius = radius });
        Step();
    }

    public void Remove(SceneObject target)
    {
        if (Find(target) is >= 0 and var place) members.RemoveAt(place);
        Step();
    }

    /// <summary>The member's index, or -1.</summary>
    public int Find(SceneObject target) => members.FindIndex(member => member.target == target);

    internal void Step()
    {
        var sum = Vector3.Zero;
        float weight = 0;
        foreach (var member in members)
        {
            if (member.target.Alive() is not { } target) continue;
            sum += target.Position * member.weight;
            weight += member.weight;
        }
        if (weight > 0) Object.Position = sum / weight;
    }
}

[ContentRecord]
public sealed class GroupMember
{
    public SceneObject? target;
    public float weight = 1;
    public float radius = 1;
}

namespace Modeller.Creatures;

/// <summary>A joint of the resting body. Left ones end in .L and know their twin.</summary>
sealed record Joint(string Name, int Parent, int Mirror, Vector3 Place, float Radius);

/// <summary>The joints of a creature, parents before their children. Centre joints are their own mirror.</summary>
sealed class Skeleton(string owner)
{
    readonly List<Joint> joints = [];

    public int Count => joints.Count;
    public Joint this[int joint] => joints[joint];
    public Joint Root => joints[0];

    /// <summary>Adds a joint, and its twin when it does not lie in the middle. Tells the number of the left one.</summary>
    public int Add(string name, int parent, Vector3 place, float radius)
    {
        int number = joints.Count;
        if (place.X <= 0)
        {
            joints.Add(new(name, parent, number, place, radius));
            return number;
        }
        joints.Add(new(name + ".L", parent, number + 1, place, radius));
        joints.Add(new(name + ".R", parent < 0 ? parent : joints[parent].Mirror, number, place * new Vector3(-1, 1, 1), radius));
        return number;
    }

    public bool Has(string name) => Find(name) >= 0;

    /// <summary>The number of a joint; of a pair, that of the left one. The right one follows it.</summary>
    public int this[string name] => Find(name) is >= 0 and var joint ? joint : throw new InvalidDataException($"{owner} has no joint {name}");

    public int[] Chain(string name) => [.. Enumerable.Range(0, Count).Where(joint => joints[joint].Name.StartsWith(name))];

    public Vector3 FromParent(int joint) => joints[joint].Parent < 0 ? joints[joint].Place : joints[joint].Place - joints[joints[joint].Parent].Place;

    public Weights Mirrored(Weights weights) => weights.Map(joint => joints[joint].Mirror);

    /// <summary>The name without its side.</summary>
    public string Kind(int joint) => joints[joint].Name.Split('.')[0];

    public void Move(Func<int, Vector3, Vector3> to)
    {
        for (int i = 0; i < Count; i++) joints[i] = joints[i] with { Place = to(i, joints[i].Place) };
    }

    public Skeleton Scaled(float scale)
    {
        var scaled = new Skeleton(owner);
        scaled.joints.AddRange(joints.Select(joint => joint with { Place = joint.Place * scale, Radius = joint.Radius * scale }));
        return scaled;
    }

    int Find(string name) => joints.FindIndex(joint => joint.Name == name || joint.Name == name + ".L");
}

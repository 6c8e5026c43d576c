namespace Engine;

/// <summary>Stands amid several things, so that cameras can look at all of them. Members that were destroyed do not count.</summary>
[Unfinished("the camera rig")]
public sealed class TargetGroup : Component
{
    public List<GroupMember> members = [];

    /// <summary>How far the members reach from the middle.</summary>
    public float Radius => 0;

    public void Add(SceneObject target, float weight = 1, float radius = 1) { }
    public void Remove(SceneObject target) { }

    /// <summary>Its place in the list, or -1.</summary>
    public int Find(SceneObject target) => -1;
}

[ContentRecord]
public sealed class GroupMember
{
    public SceneObject? target;
    public float weight = 1;
    public float radius = 1;
}

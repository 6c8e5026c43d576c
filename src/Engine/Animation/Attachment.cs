namespace Engine;

/// <summary>
/// Attaches its object to a node of the animated model above it, for example a saddle or a hat. It is moved right after the animator.
/// </summary>
public sealed class Attachment : Component
{
    /// <summary>The name of the node that it follows. If it is empty, the object's own name is used.</summary>
    public string node = "";

    Animator? animator;
    ModelFile? model;
    int index;

    protected internal override void OnEnabled()
    {
        animator = Object.GetAbove<Animator>();
        animator.Alive()?.Attach(this);
    }

    protected internal override void OnDisabled() => animator.Alive()?.Detach(this);

    internal void Follow(Animator animator, Pose pose)
    {
        if (model != pose.Model)
        {
            model = pose.Model;
            index = model.NodeIndex(node == "" ? Object.Name : node);
            if (index < 0) Log.Warning($"{Object.Path}: the model {model.Name} has no node '{(node == "" ? Object.Name : node)}'", this);
        }
        if (index < 0) return;

        var (position, rotation) = pose[index];
        if (Object.Parent == animator.Object)
        {
            if (Object.LocalPosition == position && Object.LocalRotation == rotation) return;
            (Object.LocalPosition, Object.LocalRotation) = (position, rotation);
        }
        else (Object.Position, Object.Rotation) = (animator.Object.PointToWorld(position), animator.Object.Rotation * rotation);
    }
}

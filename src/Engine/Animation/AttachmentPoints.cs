namespace Engine;

/// <summary>
/// Makes an object for each attachment node of the animator's model, by the node's name, so that content and code can use them.
/// Where content has already written such an object, it becomes the attachment.
/// </summary>
public sealed class AttachmentPoints : Component, IMakesObjects
{
    void IMakesObjects.MakeObjects() => Make();

    protected internal override void OnCreated() => Make();

    void Make()
    {
        if (Object.Get<Animator>()?.model is not { } model) return;

        var rest = new Pose(model);
        foreach (var (index, node) in model.Nodes.Index())
        {
            if (node.Kind != ModelNodeKind.Attachment) continue;

            var point = Object.Find(node.Name);
            if (point is null)
            {
                point = new SceneObject(node.Name, null);
                (point.LocalPosition, point.LocalRotation) = rest[index];
                point.SetParent(Object, keepWorldPlace: false);
            }
            if (point.Get<Attachment>() is null) point.Add<Attachment>();
        }
    }
}

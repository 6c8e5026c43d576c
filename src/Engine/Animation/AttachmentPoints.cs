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
            // Meshes without a skin hang on the skeleton like anything else; those with one follow their joints.
            var mesh = model.Mesh(node.Name);
            var point = Object.Find(node.Name);
            bool hangs = node.Kind == ModelNodeKind.Attachment && mesh is null || point is not null && node.Parent >= 0 && mesh is { Skin: null };
            if (!hangs) continue;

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

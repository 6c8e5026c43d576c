namespace Engine;

/// <summary>
/// Creates an object for each attachment node of the animator's model, with the node's name, so that content and code can use it. An
/// existing object of this name is attached instead.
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
            // Only meshes without a skin are attached; those with one follow their joints anyway.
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

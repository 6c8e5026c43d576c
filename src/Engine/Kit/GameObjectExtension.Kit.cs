/*
 * Reads and changes the render queue of an object's materials, and measures the object by its
 * meshes. Objects without a renderer are allowed: they get the queue QueueOfClear, no change, or a
 * size of zero.
 */
using System.Numerics;

namespace Engine;

public static partial class GameObjectExtension
{
    public static int GetRenderQueue(this SceneObject parent)
    {
        if (parent.Get<Renderer>() is { } renderer) return renderer.SharedMaterial?.renderQueue ?? Material.QueueOfClear;

        Log.Warning("The object doesn't have a Renderer", parent);
        return Material.QueueOfClear;
    }

    public static void ChangeRenderQueue(this SceneObject parent, int renderValue, bool includeChildren)
    {
        Change(parent.Get<Renderer>());
        if (!includeChildren) return;
        foreach (var renderer in parent.GetAllBelow<Renderer>()) Change(renderer);

        void Change(Renderer? renderer)
        {
            // A missing renderer gives an empty list, so nothing happens.
            foreach (var material in renderer?.OwnMaterials ?? []) material.renderQueue = renderValue;
        }
    }

    /// <summary>The size of the box around all its meshes.</summary>
    public static Vector3 CalculateSize(this SceneObject gameObject)
    {
        Bounds? all = null;
        // The first box is taken as it is. Starting with an empty box at the origin would stretch
        // the result to there.
        foreach (var renderer in gameObject.GetAllBelow<MeshRenderer>()) all = all?.With(renderer.Bounds) ?? renderer.Bounds;
        return all?.Size ?? Vector3.Zero;
    }
}

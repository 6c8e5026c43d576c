using System.Numerics;

namespace Engine;

/// <summary>Helpers for all renderers of an object.</summary>
public static class GameObjectExtension
{
    public static void ChangeRenderQueue(this SceneObject parent, int renderValue, bool includeChildren)
    {
        Change(parent.Get<Renderer>());
        if (!includeChildren) return;
        foreach (var renderer in parent.GetAllBelow<Renderer>()) Change(renderer);

        void Change(Renderer? renderer)
        {
            foreach (var material in renderer?.OwnMaterials ?? []) material.renderQueue = renderValue;
        }
    }

    public static int GetRenderQueue(this SceneObject parent)
    {
        if (parent.Get<Renderer>() is { } renderer) return renderer.SharedMaterial?.renderQueue ?? Material.QueueOfClear;

        Log.Warning("The object doesn't have a Renderer", parent);
        return Material.QueueOfClear;
    }

    /// <summary>Half of the longest side of its largest part.</summary>
    public static float CalculateRadius(this SceneObject gameObject) =>
        gameObject.GetAllBelow<Renderer>().Select(RendererExtensions.Radius).DefaultIfEmpty().Max();

    /// <summary>The size of the box around all its meshes.</summary>
    public static Vector3 CalculateSize(this SceneObject gameObject)
    {
        Bounds? all = null;
        foreach (var renderer in gameObject.GetAllBelow<MeshRenderer>()) all = all?.With(renderer.Bounds) ?? renderer.Bounds;
        return all?.Size ?? Vector3.Zero;
    }
}

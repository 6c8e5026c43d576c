namespace Engine;

/// <summary>Helpers for all renderers of an object.</summary>
public static partial class GameObjectExtension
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

    /// <summary>Half of the longest side of its largest part.</summary>
    public static float CalculateRadius(this SceneObject gameObject) =>
        gameObject.GetAllBelow<Renderer>().Select(RendererExtensions.Radius).DefaultIfEmpty().Max();
}

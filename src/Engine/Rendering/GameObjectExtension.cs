namespace Engine;

/// <summary>Helpers for all renderers of an object.</summary>
public static partial class GameObjectExtension
{
    /// <summary>Half of the longest side of its largest part.</summary>
    public static float CalculateRadius(this SceneObject gameObject) =>
        gameObject.GetAllBelow<Renderer>().Select(RendererExtensions.Radius).DefaultIfEmpty().Max();
}

/*
 * Copies a DetailPrototype into a new data object, value by value. Its single Look goes to
 * prototype if UsesMesh is true, and to prototypeTexture if not. The other of the two is empty,
 * and usePrototypeMesh tells which one counts.
 */
namespace Engine;

public partial class DetailPrototypeData
{
    public static DetailPrototypeData Create(DetailPrototype detailPrototype) => new()
    {
        prototype = detailPrototype.UsesMesh ? detailPrototype.Look : "",
        prototypeTexture = detailPrototype.UsesMesh ? "" : detailPrototype.Look,
        minWidth = detailPrototype.MinWidth,
        maxWidth = detailPrototype.MaxWidth,
        minHeight = detailPrototype.MinHeight,
        maxHeight = detailPrototype.MaxHeight,
        noiseSpread = detailPrototype.NoiseSpread,
        bendFactor = detailPrototype.BendFactor,
        healthyColor = detailPrototype.Healthy,
        dryColor = detailPrototype.Dry,
        renderMode = detailPrototype.RenderMode,
        usePrototypeMesh = detailPrototype.UsesMesh,
    };
}

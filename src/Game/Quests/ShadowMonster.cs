namespace PexloGames;

/// <summary>Shows a dinosaur as a black shape in dark mist.</summary>
public sealed class ShadowMonster : Component
{
    /// <summary>The meshes of the other evolutions, which are hidden.</summary>
    public Renderer[] otherMeshes = [];
    public SkinnedRenderer evo3Mesh = null!;
    public SceneObject shadowParticle = null!;

    [ByName]
    public void Toggle(bool on)
    {
        if (on)
        {
            foreach (var mesh in otherMeshes) mesh.Object.ActiveSelf = false;
            evo3Mesh.Object.ActiveSelf = true;
        }
        foreach (var material in evo3Mesh.OwnMaterials) material.Colour = on ? Colour.Black : Colour.White;
        shadowParticle.ActiveSelf = on;
    }
}

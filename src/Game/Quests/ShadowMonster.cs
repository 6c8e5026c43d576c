namespace PexloGames;

/// <summary>Makes a dinosaur a black shape in a dark mist.</summary>
public sealed class ShadowMonster : Component
{
    /// <summary>The bodies of its other ages, which are hidden.</summary>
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

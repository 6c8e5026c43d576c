using System.Numerics;

namespace Engine;

/// <summary>Draws something at the position of its object.</summary>
public abstract class Renderer : Component
{
    /// <summary>The shared materials. To change one for this object only, use <see cref="Material"/>.</summary>
    public Material[] materials = [];
    public ShadowMode castsShadows = ShadowMode.On;
    public bool receivesShadows = true;

    PropertyBlock? block;

    /// <summary>The box around it at its current position.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>True if a camera has drawn it in the last picture.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>The number of the last picture that contains it.</summary>
    internal int SeenIn { get; set; }

    /// <summary>Its position in the order of the widgets around it. It replaces the queue of its materials.</summary>
    internal int? QueueAmongWidgets { get; set; }

    internal virtual Mesh? ShownMesh => null;

    /// <summary>The material if neither content nor code sets one.</summary>
    internal virtual Material UsualMaterial => Material.Usual;

    /// <summary>The first material, which is shared with all users of the asset.</summary>
    public Material? SharedMaterial
    {
        get => materials.Length > 0 ? materials[0] : null;
        set => materials = value is null ? [] : [value, .. materials.Skip(1)];
    }

    /// <summary>The first material, for this renderer alone.</summary>
    public Material Material => OwnMaterials[0];

    /// <summary>All materials, for this renderer alone.</summary>
    public IReadOnlyList<Material> OwnMaterials
    {
        get
        {
            if (materials.Length == 0) materials = [UsualMaterial];
            foreach (var material in materials)
                if (material.Owner != this) return materials = Array.ConvertAll(materials, Own);
            return materials;
        }
    }

    Material Own(Material material) => material.Owner == this ? material : new Material(material) { Owner = this };

    /// <summary>Copies the renderer's own values. Without any the block becomes empty.</summary>
    public void ReadBlock(PropertyBlock into)
    {
        if (block is null) into.Clear();
        else into.CopyFrom(block);
    }

    /// <summary>Sets the renderer's own values. Null removes them.</summary>
    public void SetBlock(PropertyBlock? from)
    {
        if (from is null)
        {
            block = null;
            return;
        }
        block ??= new PropertyBlock();
        block.CopyFrom(from);
    }

    internal PropertyBlock? Block => block;

    protected internal override void OnCreated()
    {
        // A copy starts with the current materials of the original, but does not share them.
        if (Array.Exists(materials, material => material.IsOwned && material.Owner != this))
            materials = [.. materials.Select(material => material.IsOwned ? new Material(material) { Owner = this } : material)];
    }
}

public enum ShadowMode { Off, On, TwoSided, ShadowsOnly }

/// <summary>Implemented by components that need to know whether their renderer is visible.</summary>
public interface IVisibilityListener
{
    /// <summary>Called when the first camera draws it.</summary>
    void OnBecameVisible() { }

    /// <summary>Called when no camera draws it any more.</summary>
    void OnBecameInvisible() { }
}

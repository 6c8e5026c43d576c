using System.Numerics;

namespace Engine;

/// <summary>Shows something where its object stands.</summary>
public abstract class Renderer : Component
{
    /// <summary>As content or code gave them. Read <see cref="Material"/> to change one for this object only.</summary>
    public Material[] materials = [];
    public ShadowMode castsShadows = ShadowMode.On;
    public bool receivesShadows = true;

    PropertyBlock? block;

    /// <summary>The box around it, where the object stands now.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Some camera drew it in the last picture.</summary>
    public bool IsVisible { get; internal set; }

    /// <summary>The number of the last picture in which it was seen.</summary>
    internal int SeenIn { get; set; }

    /// <summary>Its turn among the widgets around it, in place of its materials' queue.</summary>
    internal int? QueueAmongWidgets { get; set; }

    internal virtual Mesh? ShownMesh => null;

    /// <summary>What it shows where neither content nor code gave it a material.</summary>
    internal virtual Material UsualMaterial => Material.Usual;

    /// <summary>The first material, which all users of the asset share.</summary>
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

    /// <summary>Fills in the renderer's own values; without any the block is empty.</summary>
    public void ReadBlock(PropertyBlock into)
    {
        if (block is null) into.Clear();
        else into.CopyFrom(block);
    }

    /// <summary>Takes the values over. With null the renderer has none of its own.</summary>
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
        // A copied object starts with what the original showed, and then goes its own way.
        if (Array.Exists(materials, material => material.IsOwned && material.Owner != this))
            materials = [.. materials.Select(material => material.IsOwned ? new Material(material) { Owner = this } : material)];
    }
}

public enum ShadowMode { Off, On, TwoSided, ShadowsOnly }

/// <summary>What components on a renderer's object hear of it.</summary>
public interface IVisibilityListener
{
    /// <summary>The first camera sees it.</summary>
    void OnBecameVisible() { }

    /// <summary>No camera sees it any more.</summary>
    void OnBecameInvisible() { }
}

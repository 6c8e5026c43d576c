/*
 * Stores a set of layers as one bit for each layer index, and reads it from content by looking up
 * the names in LayerTable.
 */
namespace Engine;

/// <summary>A set of layers. In content it is a list of names, or "Everything".</summary>
public readonly partial record struct LayerMask(int Bits) : IFromContent<LayerMask>
{
    public static readonly LayerMask Everything = new(-1);

    /// <summary>The default for queries.</summary>
    public static readonly LayerMask Usual = new(~(1 << LayerTable.IgnoredByRays));

    /// <summary>Unknown names are ignored.</summary>
    public static LayerMask Of(params ReadOnlySpan<string> names)
    {
        int bits = 0;
        foreach (var name in names)
            if (LayerTable.Index(name) is >= 0 and var index) bits |= 1 << index;
        return new(bits);
    }

    /// <summary>
    /// With Bits 5, binary 101, layers 0 and 2 are in the set and layer 1 is not.
    /// </summary>
    public bool Has(int layer) => (Bits >> layer & 1) != 0;

    public static implicit operator LayerMask(int bits) => new(bits);

    static string IFromContent<LayerMask>.Wanted => $"a list of layers, or \"Everything\". There are: {string.Join(", ", LayerTable.Names)}";

    static bool IFromContent<LayerMask>.TryRead(ContentNode node, out LayerMask value)
    {
        string[] names = node.Kind == ContentKind.List ? [.. node.Items.Select(item => item.Text)] : [node.Text];
        value = names is ["Everything"] ? Everything : Of(names);
        // Everything passes without a lookup, but only as the sole entry. An empty list succeeds
        // as a set without layers.
        return value == Everything || names.All(name => LayerTable.Index(name) >= 0);
    }
}

namespace Engine;

/// <summary>A set of areas of the map. In content it is a list of names, or "Everything".</summary>
public readonly partial record struct AreaMask(int Bits) : IFromContent<AreaMask>
{
    public bool Has(int area) => (Bits >> area & 1) != 0;

    public static implicit operator AreaMask(int bits) => new(bits);

    static string IFromContent<AreaMask>.Wanted => $"a list of areas, or \"Everything\". There are: {string.Join(", ", NavAreas.Names)}";

    static bool IFromContent<AreaMask>.TryRead(ContentNode node, out AreaMask value)
    {
        string[] names = node.Kind == ContentKind.List ? [.. node.Items.Select(item => item.Text)] : [node.Text];
        bool isAll = names is ["Everything"];
        value = isAll ? Navigation.AllAreas : names.Aggregate(0, (bits, name) => bits | 1 << NavAreas.Index(name));
        return isAll || names.All(name => NavAreas.Index(name) >= 0);
    }
}

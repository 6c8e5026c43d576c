namespace Engine;

/// <summary>A cell of a grid, or a size in whole numbers. In content it is <c>[x, y]</c>.</summary>
public readonly partial record struct Vector2Int(int X, int Y) : IFromContent<Vector2Int>
{
    public static Vector2Int operator +(Vector2Int a, Vector2Int b) => new(a.X + b.X, a.Y + b.Y);

    static string IFromContent<Vector2Int>.Wanted => "two whole numbers, [x, y]";

    static bool IFromContent<Vector2Int>.TryRead(ContentNode node, out Vector2Int value)
    {
        value = default;
        if (node.Kind != ContentKind.List || ValueReader.Numbers(node) is not [var x, var y] || x != (int)x || y != (int)y) return false;

        value = new((int)x, (int)y);
        return true;
    }
}

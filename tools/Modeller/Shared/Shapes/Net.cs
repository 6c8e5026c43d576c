namespace Modeller;

/// <summary>Points and the triangles between them, three numbers a triangle.</summary>
sealed record Net(List<Vector3> Points, List<int> Triangles)
{
    public int Count => Triangles.Count / 3;

    public (Vector3 A, Vector3 B, Vector3 C) this[int triangle] =>
        (Points[Triangles[triangle * 3]], Points[Triangles[triangle * 3 + 1]], Points[Triangles[triangle * 3 + 2]]);

    public Vector3 Middle(int triangle)
    {
        var (a, b, c) = this[triangle];
        return (a + b + c) / 3;
    }
}

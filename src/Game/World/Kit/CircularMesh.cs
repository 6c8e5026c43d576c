namespace PexloGames;

/// <summary>Creates a flat disc from rings of triangles.</summary>
public sealed class CircularMesh : Component
{
    public float radius = 5;
    public int corners = 8, subdivisions = 2;

    /// <summary>Has to be called after a value was changed.</summary>
    public void Rebuild()
    {
        (subdivisions, corners) = (Math.Max(1, subdivisions), Math.Max(3, corners));
        List<Vector3> positions = [Vector3.Zero];
        List<int> triangles = [];
        for (int ring = 0; ring < subdivisions; ring++)
            for (int i = 0; i < corners; i++)
            {
                var (sine, cosine) = MathF.SinCos(MathF.Tau * i / corners);
                positions.Add(new Vector3(cosine, 0, sine) * (radius / subdivisions * (ring + 1)));
                triangles.AddRange([At(ring - 1, i), At(ring, i + 1), At(ring, i)]);
                if (ring > 0) triangles.AddRange([At(ring - 1, i), At(ring - 1, i + 1), At(ring, i + 1)]);
            }
        Object.Get<MeshHolder>()!.mesh = new() { Name = Object.Name, Positions = [.. positions], Triangles = [.. triangles] };

        // Ring -1 is the point in the middle.
        int At(int ring, int corner) => ring < 0 ? 0 : 1 + ring * corners + corner % corners;
    }

    protected override void OnCreated() => Rebuild();
}

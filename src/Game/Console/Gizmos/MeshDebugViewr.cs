/*
 * Draws the chosen marks again after each frame's update, because Gizmos lines last only one
 * frame. Without a mesh nothing is drawn.
 */
namespace PexloGames;

/// <summary>Shows the vertices and normals of the mesh beside it.</summary>
public sealed class MeshDebugViewr : Component
{
    const float vertexRadius = 0.0625f;

    static readonly Colour vertexColour = new(1, 1, 0, 0.25f), normalColour = new(0, 0, 1), tangentColour = new(0, 1, 0);

    public bool drawVertices, drawNormals, drawTangents;

    protected override void LateTick()
    {
        if (Object.Get<MeshHolder>()?.mesh is not { } mesh) return;

        for (int i = 0; i < mesh.Positions.Length; i++)
        {
            Vector3 vertex = mesh.Positions[i], inWorld = Object.PointToWorld(vertex);
            if (drawVertices) Gizmos.DrawWireSphere(inWorld, vertexRadius, vertexColour);
            // The normals may be fewer than the vertices, hence the check. The tip is converted as
            // a point of the object, so the line follows its transform.
            if (drawNormals && i < mesh.Normals.Length) Gizmos.DrawLine(inWorld, Object.PointToWorld(vertex + mesh.Normals[i]), normalColour);
            if (drawTangents && i < mesh.Tangents.Length) Gizmos.DrawLine(inWorld, Object.PointToWorld(vertex + mesh.Tangents[i].AsVector3()), tangentColour);
        }
    }
}

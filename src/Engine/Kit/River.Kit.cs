using System.Numerics;

namespace Engine;

public partial class River
{
    public bool generateMesh = true;

    partial bool HasSurface => generateMesh;

    // Settings for tools that shape the land around the river. The river itself does not use them.
    public bool autoUpdateTerrain, modifyTerrainHeight, applyTerrainTexture;
    public int terrainTextureIndex;
    public float shoreCurveOffset;
    public Curve textureContour = Curve.EaseInOut(0, 0, 1, 1);

    /// <summary>The corners of one section including its banks: two at its beginning, two at its end.</summary>
    public Vector3[] GetSegmentCorners(int i)
    {
        return [.. Banks(i), .. Banks(i + 1)];

        Vector3[] Banks(int row)
        {
            var cut = SectionAt(row / (float)segments, 0);
            var outward = -cut.Side.Normalised() * (cut.Width + shoreWidth);
            return [cut.Middle + outward, cut.Middle - outward];
        }
    }
}

/*
 * Limits a rule to a range of slopes, both ends included; without useSlope every slope fits.
 */
namespace Engine;

public partial class TerrainAutoTextureParameters
{
    /// <summary>In degrees.</summary>
    public float minSlope, maxSlope;
    public bool useSlope;

    private partial bool Fits(float slope) => !useSlope || slope >= minSlope && slope <= maxSlope;
}

/*
 * Tells whether the glow is more than 0.5 above its lowest intensity.
 */
namespace PexloGames;

public partial class EmissionIntensityPulser
{
    const float bright = 0.5f;

    public bool IsBright => currentIntensity - lowIntensity > bright;
}

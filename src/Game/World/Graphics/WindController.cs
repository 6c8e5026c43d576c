namespace PexloGames;

/// <summary>
/// The wind in grass and leaves, made of four waves. One after the other fades out and returns with new values, so that the wind
/// changes without jumps.
/// </summary>
public sealed class WindController : Component
{
    const string keyword = "_CUSTOM_WIND_ON";
    const int waves = 4;

    static readonly int frequencyXName = ShaderName.Id("_WindFrequencyX"), frequencyZName = ShaderName.Id("_WindFrequencyZ"),
        strengthXName = ShaderName.Id("_WindStrengthX"), strengthZName = ShaderName.Id("_WindStrengthZ"), speedName = ShaderName.Id("_WindSpeed");

    /// <summary>The direction as a fraction of a full turn: 0 is x, 0.25 is z.</summary>
    public float direction;

    /// <summary>How much the waves differ from the direction, from 0 (not at all) to 1 (any direction).</summary>
    public float spread;

    /// <summary>The distance between two crests of a wave.</summary>
    public float size = 1;

    /// <summary>Length, speed and bending of each wave are multiplied by a random factor between 1/variation and variation.</summary>
    public float variation = 2;
    public float speed = 1;
    public float bending = 0.05f;

    /// <summary>Seconds in which a wave fades out, and in which the next one fades in.</summary>
    public float waveFadeTime = 0.25f;

    Vector4 frequencyX, frequencyZ, amplitudeX, amplitudeZ, speeds;
    int activeIndex;
    bool fadeOut;
    float fadeTime, ampX, ampZ;

    protected override void OnEnabled()
    {
        ShaderGlobals.SetKeyword(keyword, true);
        for (int i = 0; i < waves; i++) CreateWindWave(i);
        (ampX, ampZ) = (amplitudeX[activeIndex], amplitudeZ[activeIndex]);
        PublishWaves();
    }

    /// <summary>Disables the wind unless another area has enabled its own.</summary>
    protected override void OnDisabled()
    {
        foreach (var other in Objects.All<WindController>())
            if (other != this && other.IsActive) return;
        ShaderGlobals.SetKeyword(keyword, false);
    }

    protected override void Tick()
    {
        fadeTime -= Time.Delta;
        if (fadeTime > 0) Fade(fadeOut ? fadeTime / waveFadeTime : 1 - fadeTime / waveFadeTime);
        else
        {
            fadeTime = waveFadeTime;
            fadeOut = !fadeOut;
            if (fadeOut)
            {
                Fade(1);
                activeIndex = Chance.Range(0, waves);
            }
            else
            {
                CreateWindWave(activeIndex);
                PublishWaves();
            }
            (ampX, ampZ) = (amplitudeX[activeIndex], amplitudeZ[activeIndex]);
            if (!fadeOut) Fade(0);
        }
        PublishStrength();
    }

    void Fade(float share) => SetAmplitude(activeIndex, ampX * share, ampZ * share);

    void SetAmplitude(int index, float x, float z) => (amplitudeX, amplitudeZ) = (amplitudeX.WithElement(index, x), amplitudeZ.WithElement(index, z));

    void CreateWindWave(int index)
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * float.Lerp(direction, Chance.Range(0f, 1f), Math.Clamp(spread, 0, 1)));
        float length = Varied(size);
        (frequencyX, frequencyZ) = (frequencyX.WithElement(index, cos / length), frequencyZ.WithElement(index, sin / length));
        float bend = Varied(bending);
        SetAmplitude(index, cos * bend, sin * bend);
        speeds = speeds.WithElement(index, Varied(speed / MathF.Tau));
    }

    float Varied(float middle) => Chance.Range(middle / variation, middle * variation);

    void PublishWaves()
    {
        ShaderGlobals.Set(frequencyXName, frequencyX);
        ShaderGlobals.Set(frequencyZName, frequencyZ);
        ShaderGlobals.Set(speedName, speeds);
        PublishStrength();
    }

    void PublishStrength()
    {
        ShaderGlobals.SetEven(strengthXName, amplitudeX);
        ShaderGlobals.SetEven(strengthZName, amplitudeZ);
    }
}

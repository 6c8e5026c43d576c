namespace PexloGames;

/// <summary>The sound of steps, which is louder at higher speed.</summary>
public sealed partial class MovingSoundMaker : SoundMaker
{
    const float pause = 0.2f;

    /// <summary>Additional range for each unit of speed.</summary>
    public float soundMultiplier = 2;

    /// <summary>If false, the component cannot be enabled.</summary>
    public bool allowEnable;

    public IMovingSoundMakerInput? movingSoundMakerInput { get; set; }

    protected override void OnEnabled()
    {
        if (allowEnable) Begin(Walk());
        else Enabled = false;
    }

    IEnumerator<Wait> Walk()
    {
        while (true)
        {
            if (movingSoundMakerInput is { } walker) soundRadius = CalculateSoundRadius(walker.Speed);
            MakeSound();
            yield return Wait.NextFrame;
            yield return Wait.Seconds(pause);
        }
    }

    float CalculateSoundRadius(float speed) => DevConsole.PlayerIsInvisible ? 0 : Math.Clamp(speed * soundMultiplier, 0, maxSoundRadius);
}

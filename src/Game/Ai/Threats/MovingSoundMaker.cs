namespace PexloGames;

/// <summary>Steps that are louder the faster somebody moves.</summary>
public sealed class MovingSoundMaker : SoundMaker
{
    const float pause = 0.2f;

    /// <summary>How much farther it is heard for each unit of speed.</summary>
    public float soundMultiplier = 2;

    /// <summary>Without it, it cannot be switched on.</summary>
    public bool allowEnable;

    public IMovingSoundMakerInput? movingSoundMakerInput { get; set; }

    public void Initialize(IMovingSoundMakerInput movingSoundMakerInput) => this.movingSoundMakerInput = movingSoundMakerInput;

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

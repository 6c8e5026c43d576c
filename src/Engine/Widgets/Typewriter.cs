namespace Engine;

/// <summary>Writes the label beside it letter by letter.</summary>
[Unfinished("shows all at once")]
public class Typewriter : Component
{
    public float charactersPerSecond = 20;

    /// <summary>How long a letter takes to appear fully.</summary>
    public float fadeInTime;
    public float delayOnPeriod;
    public float delayOnNewLine;

    public Handlers Finished { get; } = new();
    public bool IsWriting { get; private set; }

    public void ResetToBeginning() => IsWriting = true;

    public void Finish()
    {
        IsWriting = false;
        Finished.Run();
    }

    protected internal override void OnEnabled() => ResetToBeginning();
}

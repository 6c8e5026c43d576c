/*
 * Compares the typewriter's progress with that of the last frame, and ticks when another six
 * letters are complete.
 */
namespace PexloGames;

/// <summary>Plays soft ticks while a text is being written.</summary>
public sealed class WritingSounds : Component
{
    const int lettersPerTick = 6;

    public AudioClip[] ticks = [];
    public float volume = 1;

    Typewriter typewriter = null!;
    int heard, lastTick;

    protected override void OnCreated() => typewriter = Object.Get<Typewriter>()!;

    protected override void Tick()
    {
        // Whole division: 5 letters give 0, 6 give 1. Zero when idle rearms the next text.
        int ticked = typewriter.IsWriting ? typewriter.LettersWritten / lettersPerTick : 0;
        if (ticked > heard) SoundManager.Instance?.PlayOnce(ticks.RandomOther(ref lastTick), volume);
        heard = ticked;
    }
}

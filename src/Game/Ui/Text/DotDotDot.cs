namespace PexloGames;

/// <summary>Animates the dots after "Loading".</summary>
public sealed class DotDotDot : Component
{
    const float seconds = 3;

    protected override void OnStarted()
    {
        var typewriter = Object.Get<Typewriter>() ?? Object.Add<PexloTypewriterEffect>();
        Start(Play(typewriter));
    }

    static IEnumerator<Wait> Play(Typewriter typewriter)
    {
        while (true)
        {
            yield return Wait.Seconds(seconds);
            typewriter.charactersPerSecond = 3;
            typewriter.ResetToBeginning();
        }
    }
}

namespace PexloGames;

/// <summary>Animates the dots after "Loading".</summary>
public sealed class DotDotDot : Component
{
    const float seconds = 3;

    /// <summary>Every time that it appears, because a hidden object does nothing.</summary>
    protected override void OnEnabled()
    {
        var typewriter = Object.Get<Typewriter>() ?? Object.Add<PexloTypewriterEffect>();
        Start(Play(typewriter));
    }

    static IEnumerator<Wait> Play(Typewriter typewriter)
    {
        while (true)
        {
            yield return Wait.RealSeconds(seconds);
            typewriter.charactersPerSecond = 3;
            typewriter.ResetToBeginning();
        }
    }
}

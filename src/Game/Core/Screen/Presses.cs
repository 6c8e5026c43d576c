namespace PexloGames;

/// <summary>Keeps presses that came a little too early, until what they are meant for is there and takes them.</summary>
public static class Presses
{
    static readonly PerGame<Dictionary<object, double>> kept = new(() => []);

    /// <param name="deed">Its name in the list of keys, or whoever will take the press himself.</param>
    public static void Keep(object deed, double seconds = 0.5)
    {
        // Whoever writes, or goes on with words by the same key, means those.
        if (deed is string name && (PlayerScreen.IsTyping || KeyBindings.Of(name).Intersect(KeyBindings.Of("Continue")).Any())) return;

        kept.Value[deed] = Time.RealSinceStart + seconds;
    }

    public static bool Has(object deed) => kept.Value.TryGetValue(deed, out double end) && Time.RealSinceStart < end;

    /// <summary>True if there is one. It is done with then.</summary>
    public static bool Take(object deed) => Has(deed) & kept.Value.Remove(deed);
}

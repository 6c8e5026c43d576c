namespace PexloGames;

/// <summary>
/// A dinosaur has seen the player: it turns to him, and a film shows it. All that may come between is known here; who plays it decides what follows.
/// </summary>
public static class SpottedSequence
{
    public enum Outcome
    {
        /// <summary>The film has ended.</summary>
        Shown,

        /// <summary>The player was beaten. The film of his defeat has just begun, and he is carried home after it.</summary>
        PlayerFell,

        /// <summary>The dinosaur was beaten, tamed or sent away before the film.</summary>
        WatcherGone,

        /// <summary>The player is on his way to another area. Nothing follows, but what was taken from him has to be given back.</summary>
        AreaLeft,
    }

    static bool IsPlayerBeaten => GameManager.Instance is { IsPlayerBeaten: true };
    static bool IsFilmShown => GameManager.Instance is { cutsceneSequenceManager.CutscenePlaying: true };

    /// <summary>False for one that has fallen, is gone, or is the player's own by now.</summary>
    public static bool CanAct(Dino? dino) => dino is { IsAlive: true, Dead: false, IsCaptured: false };

    /// <summary>
    /// A routine that the caller has to start. The film waits until nothing covers the world. If another one is playing already, that one counts.
    /// </summary>
    /// <param name="then">Called exactly once, whatever happens.</param>
    /// <param name="onFilm">Called when the film begins.</param>
    /// <param name="facingDegrees">How exactly it has to face him. On a slope it never does so wholly.</param>
    public static IEnumerator<Wait> Play(Dino watcher, Rider seen, Action<Outcome> then, Action? onFilm = null, float facingDegrees = 5, float mostSecondsToTurn = 5)
    {
        var outcome = Outcome.AreaLeft;
        try
        {
            if (!IsFilmShown)
            {
                for (float waited = 0; CanGoOn() && !watcher.Object.IsFacingTarget(seen.Object, facingDegrees); waited += Time.Delta)
                {
                    if (waited >= mostSecondsToTurn)
                    {
                        Debug.Log("Turning towards the player took too long. Exiting loop and continuing spotted sequence logic.");
                        break;
                    }
                    watcher.AI?.Confront(seen.Object);
                    yield return Wait.NextFrame;
                }
                if (!PlayerScreen.CanShowFilm) yield return Wait.Until(() => PlayerScreen.CanShowFilm || !CanGoOn());
                if (!CanGoOn())
                {
                    outcome = IsPlayerBeaten ? Outcome.PlayerFell : Outcome.WatcherGone;
                    yield break;
                }
                GameManager.Instance?.cutsceneSequenceManager.PerformSpottedSequence(watcher, seen);
            }
            onFilm?.Invoke();
            yield return Wait.Until(static () => !IsFilmShown || IsPlayerBeaten);
            outcome = IsPlayerBeaten ? Outcome.PlayerFell : Outcome.Shown;
        }
        finally
        {
            then(outcome);
        }

        bool CanGoOn() => CanAct(watcher) && seen.IsAlive && !IsPlayerBeaten;
    }
}

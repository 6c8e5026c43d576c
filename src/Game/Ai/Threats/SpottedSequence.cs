namespace PexloGames;

/// <summary>A dinosaur that has seen the player turns to him, and a film shows it.</summary>
public static class SpottedSequence
{
    /// <summary>False for one that has fallen, is gone, or is the player's own by now.</summary>
    public static bool CanAct(Dino? dino) => dino is { IsAlive: true, Dead: false, IsCaptured: false };

    /// <summary>
    /// A routine that the caller has to start. It waits until nothing covers the world. Without both characters, or during another film, nothing
    /// is shown.
    /// </summary>
    public static IEnumerator<Wait> FaceThenPerform(Dino dino, Rider rider, float angleEpsilon, float timeoutSeconds)
    {
        for (float waited = 0; CanAct(dino) && rider.IsAlive && !dino.Object.IsFacingTarget(rider.Object, angleEpsilon); waited += Time.Delta)
        {
            if (waited >= timeoutSeconds)
            {
                Debug.Log("Turning towards the player took too long. Exiting loop and continuing spotted sequence logic.");
                break;
            }
            dino.AI?.Confront(rider.Object);
            yield return Wait.NextFrame;
        }
        if (!PlayerScreen.CanShowFilm) yield return Wait.Until(() => PlayerScreen.CanShowFilm || !CanAct(dino) || !rider.IsAlive);
        if (CanAct(dino) && rider.IsAlive) GameManager.Instance?.cutsceneSequenceManager.PerformSpottedSequence(dino, rider);
    }
}

namespace PexloGames;

/// <summary>What speaks to the player unasked, the least important first.</summary>
public enum Importance { News, Question, Offer, Lesson, Talk, Rank }

/// <summary>
/// Whatever speaks to the player unasked waits here for its turn: until he can hear it, and nobody has anything more important to say at that
/// moment. What is no longer true by then is never said.
/// </summary>
public static class Attention
{
    sealed record Speaker(Component Who, Importance Importance, Func<bool> WantsToSpeakNow)
    {
        public Routine? Waiting { get; set; }
        public bool HasGone => !Who.IsAlive || Waiting is { HasEnded: true };
    }

    static readonly PerGame<List<Speaker>> speakers = new(() => []);

    /// <summary>Says it when its turn has come, but not before some seconds have passed. Others give way to it from now on.</summary>
    public static void SayInTurn(this Component who, Importance importance, Func<bool> canBeHeard, Action say, Func<bool>? isStillTrue = null, float after = 0)
    {
        var speaker = new Speaker(who, importance, canBeHeard);
        speakers.Value.Add(speaker);
        speaker.Waiting = who.Start(WaitForTurn());

        IEnumerator<Wait> WaitForTurn()
        {
            if (after > 0) yield return Wait.Seconds(after);
            yield return Wait.Until(() => IsOver() || canBeHeard() && IsTurnOf(importance));
            speakers.Value.Remove(speaker);
            if (!IsOver()) say();
        }

        bool IsOver() => isStillTrue?.Invoke() == false;
    }

    /// <summary>For whoever keeps a queue of his own: others give way to him whenever he could say something now.</summary>
    public static void GiveWayTo(Component who, Importance importance, Func<bool> wantsToSpeakNow) => speakers.Value.Add(new(who, importance, wantsToSpeakNow));

    /// <summary>False while somebody wants to say something more important, and could.</summary>
    public static bool IsTurnOf(Importance importance)
    {
        speakers.Value.RemoveAll(static speaker => speaker.HasGone);
        return !speakers.Value.Exists(other => other.Importance > importance && other.WantsToSpeakNow());
    }
}

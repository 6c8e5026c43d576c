namespace PexloGames;

/// <summary>What speaks to the player unasked, the least important first. The last one says nothing: he looks at what he has done.</summary>
public enum Importance { Question, Offer, Lesson, News, Rank, Talk, Deed }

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

    /// <summary>Says it when its turn has come. Others give way to it from now on. Stopping the routine withdraws it.</summary>
    /// <param name="after">Seconds that it waits in any case.</param>
    /// <param name="quietFor">Seconds for which the player must have been able to hear it.</param>
    public static Routine? SayInTurn(this Component who, Importance importance, Func<bool> canBeHeard, Action say, Func<bool>? isStillTrue = null, float after = 0,
        Func<float>? quietFor = null)
    {
        var speaker = new Speaker(who, importance, canBeHeard);
        speakers.Value.Add(speaker);
        speaker.Waiting = who.Start(WaitForTurn());
        if (speaker.Waiting is null) speakers.Value.Remove(speaker); // nothing goes on on an inactive object, and it would keep its turn for ever
        return speaker.Waiting;

        IEnumerator<Wait> WaitForTurn()
        {
            if (after > 0) yield return Wait.Seconds(after);
            yield return Wait.Until(() => IsOver() || IsItsTurn());
            for (float quiet = 0; quiet < quietFor?.Invoke() && !IsOver(); quiet = IsItsTurn() ? quiet + Time.Delta : 0) yield return Wait.NextFrame;
            speakers.Value.Remove(speaker);
            if (!IsOver()) say();
        }

        bool IsItsTurn() => canBeHeard() && IsTurnOf(importance);
        bool IsOver() => isStillTrue?.Invoke() == false;
    }

    /// <summary>For whoever keeps a queue of his own: others give way to him whenever he could say something now.</summary>
    public static void GiveWayTo(Component who, Importance importance, Func<bool> wantsToSpeakNow)
    {
        ForgetGone();
        speakers.Value.Add(new(who, importance, wantsToSpeakNow));
    }

    /// <summary>False while somebody wants to say something more important, and could.</summary>
    public static bool IsTurnOf(Importance importance)
    {
        ForgetGone();
        return !speakers.Value.Exists(other => other.Importance > importance && other.WantsToSpeakNow());
    }

    static void ForgetGone() => speakers.Value.RemoveAll(static speaker => speaker.HasGone);
}

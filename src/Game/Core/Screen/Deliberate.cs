namespace PexloGames;

/// <summary>
/// Tells whether a press is meant for what answers it now, or left over from before. Something new may have come under the player's finger while he was
/// still striking, clicking words away, or pressing twice. A press counts once he has paused, or gone on until he must have seen the new thing.
/// </summary>
/// <param name="pause">Seconds without a press.</param>
/// <param name="atMost">Seconds after which each press counts. What costs something has none: whoever goes on and on buys nothing.</param>
public sealed class Deliberate(double pause, double atMost = double.PositiveInfinity)
{
    /// <summary>A hand that goes on clicking moves so much, in heights of the screen.</summary>
    const float restlessness = 0.035f;

    /// <summary>Nobody has seen a new thing sooner, however long he has paused before it came.</summary>
    const double secondsToSee = 0.7;

    double begun = double.NegativeInfinity, leftOver = double.NegativeInfinity;
    Vector2? place;

    /// <summary>Seconds since the new thing is there.</summary>
    public double Age => Time.RealSinceStart - begun;

    /// <summary>True if the pointer still rests where it was then.</summary>
    public static bool IsStillAt(Vector2 place) => Vector2.Distance(place, Pointer.Position) <= restlessness * Screen.Height;

    /// <summary>To be called when a press comes to mean something new.</summary>
    public void Begin() => begun = Time.RealSinceStart;

    /// <summary>To be called when something has gone from under the pointer and the next one may take its place. Whoever points at another place chooses himself.</summary>
    public void BeginHere()
    {
        Begin();
        place = Pointer.Position;
    }

    /// <summary>To be called when the player has chosen the new thing himself, and means each press.</summary>
    public void End() => (begun, place) = (double.NegativeInfinity, null);

    /// <summary>To be asked once for each press, and not before there is one.</summary>
    public bool Takes()
    {
        if (place is { } here) return TakesAt(here);
        if (Age >= atMost || Math.Min(Age, Time.RealSinceStart - leftOver) >= pause) return true;

        leftOver = Time.RealSinceStart;
        return false;
    }

    /// <summary>Each press of the pointer counts as one, also if the button was hidden or rested. Whoever means the new thing may go on quickly.</summary>
    bool TakesAt(Vector2 here)
    {
        if (IsStillAt(here) && (Age < secondsToSee || Time.RealSinceStart - Pointer.PressedBefore < pause)) return false;

        End();
        return true;
    }
}

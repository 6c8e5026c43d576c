namespace PexloGames;

/// <summary>
/// Tells whether a press is meant for what answers it now, or left over from before. Something new may have come under the player's finger while he was
/// still striking, clicking words away, or pressing twice. A press counts once he has paused, or gone on until he must have seen the new thing.
/// </summary>
/// <param name="pause">Seconds without a press.</param>
/// <param name="atMost">Seconds after which each press counts.</param>
public sealed class Deliberate(double pause, double atMost)
{
    double begun = double.NegativeInfinity, leftOver = double.NegativeInfinity;

    /// <summary>Seconds since the new thing is there.</summary>
    public double Age => Time.RealSinceStart - begun;

    /// <summary>To be called when a press comes to mean something new.</summary>
    public void Begin() => begun = Time.RealSinceStart;

    /// <summary>To be called when the player has chosen the new thing himself, and means each press.</summary>
    public void End() => begun = double.NegativeInfinity;

    /// <summary>To be asked once for each press, and not before there is one.</summary>
    public bool Takes()
    {
        if (Age >= atMost || Math.Min(Age, Time.RealSinceStart - leftOver) >= pause) return true;

        leftOver = Time.RealSinceStart;
        return false;
    }
}

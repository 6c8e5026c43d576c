namespace PexloGames;

/// <summary>
/// When another player did what arrives now, as he says. A line that stands still holds it up for seconds, but then nothing at all comes from
/// him: as long as he is heard, nobody saves up deeds to strike with all of them at once.
/// </summary>
sealed class ToldTime
{
    const double inaccuracy = 1;

    /// <summary>What was held up has come through within this time.</summary>
    const double secondsToCatchUp = 2;

    double arrivedAt = Net.ServiceTime - Net.SecondsOfPatience, heardSince = Net.ServiceTime - Net.SecondsOfPatience;

    /// <summary>The latest time that he has told.</summary>
    public double Latest { get; private set; } = Net.ServiceTime - Net.SecondsOfPatience;

    /// <summary>What comes now may have been on its way since then.</summary>
    public double HeldSince { get; private set; } = Net.ServiceTime - Net.SecondsOfPatience;

    public double Hear(double sentAt)
    {
        double now = Net.ServiceTime;
        // After one silence may come another, as his line can stand still too: only the time in which he was heard makes what comes any newer.
        if (now > arrivedAt + inaccuracy) (HeldSince, heardSince) = (HeldSince + arrivedAt - heardSince, now);
        else if (now >= heardSince + secondsToCatchUp) (HeldSince, heardSince) = (arrivedAt, now);
        HeldSince = Math.Max(HeldSince, now - Net.SecondsOfPatience);
        arrivedAt = now;
        return Latest = Math.Min(Math.Max(sentAt, Math.Max(Latest, HeldSince - inaccuracy)), now);
    }
}

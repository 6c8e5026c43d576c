namespace Rooms.Server;

/// <summary>What may be done at an average rate. What is not used is saved up to a limit, and once it may be exceeded.</summary>
sealed class Allowance(double perSecond, double most, double now)
{
    double used, at = now;

    /// <summary>True if nothing was used lately, so that a new one would be the same.</summary>
    public bool IsUnused(double now) => Used(now) <= 0;

    public bool IsUsedUp(double now) => Used(now) >= most;

    /// <summary>Returns false if nothing is left.</summary>
    public bool Take(double amount, double now)
    {
        if (IsUsedUp(now)) return false;

        used += amount;
        return true;
    }

    double Used(double now)
    {
        used = Math.Max(used - (now - at) * perSecond, 0);
        at = now;
        return used;
    }
}

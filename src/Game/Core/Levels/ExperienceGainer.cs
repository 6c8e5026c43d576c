/*
 * Keeps a running total; the AddXP here raises XPChanged with the new sum.
 */
namespace PexloGames;

/// <summary>Counts experience.</summary>
public class ExperienceGainer(int startingXP)
{
    public int XP { get; protected set; } = startingXP;

    public Signal<int> XPChanged { get; } = new();

    public virtual void AddXP(int xpToAdd)
    {
        // Negative amounts are dropped; zero still raises the signal.
        if (xpToAdd < 0) return;

        XP += xpToAdd;
        XPChanged.Raise(XP);
    }
}

namespace PexloGames;

/// <summary>Counts experience against a list of bounds, each of which begins a new level, and reports when one is passed.</summary>
public class BoundedExperienceGainer : ExperienceGainer
{
    protected readonly int[] XPBounds;

    /// <summary>The index of the first bound above the experience, which equals the level: bound 0 is 0, and bound i begins level i + 1.</summary>
    protected int currentBoundIndex;

    public BoundedExperienceGainer(int startingXP, int[] bounds) : this(1, startingXP, bounds) { }

    public BoundedExperienceGainer(int startingBoundIndex, int currentXP, int[] bounds) : base(currentXP)
    {
        XPBounds = bounds;
        MoveTo(Math.Max(startingBoundIndex, BoundAbove(currentXP)));
    }

    public Signal<OnXPBoundReachedData> OnXPBoundReached { get; } = new();

    /// <summary>True when the last bound is reached. Further experience is ignored.</summary>
    public bool XPIsCapped { get; private set; }

    public override void AddXP(int xpToAdd)
    {
        if (XPIsCapped)
        {
            Debug.Log("Can't add XP when on last bound.");
            return;
        }
        XP = Math.Clamp(XP + xpToAdd, 0, XPBounds[^1]);
        if (CheckIfReachedBoundEnd()) PassBounds();
    }

    public bool CheckIfReachedBoundEnd() => XP >= XPBounds[currentBoundIndex];

    /// <summary>The experience at which the current level began. At the last bound it is the beginning of the level before.</summary>
    public int CalculateLowerXPBound() => XP < 0 ? 0 : XPBounds[Math.Min(BoundAbove(XP), XPBounds.Length - 1) - 1];

    public int CalculateUpperXPBound() => XP < 0 ? 0 : XPBounds[Math.Min(BoundAbove(XP), XPBounds.Length - 1)];

    /// <summary>The progress within the current level. At the last bound it stays full.</summary>
    public (int Gained, int Needed) Step => (XP - CalculateLowerXPBound(), CalculateUpperXPBound() - CalculateLowerXPBound());

    /// <summary>Sets the experience to any value, also to a smaller one, and updates the level.</summary>
    protected void JumpTo(int xp)
    {
        XP = xp;
        if (BoundAbove(xp) != currentBoundIndex) PassBounds();
    }

    void PassBounds()
    {
        int before = currentBoundIndex;
        MoveTo(BoundAbove(XP));
        OnXPBoundReached.Raise(new(before, currentBoundIndex, XPBounds, XPIsCapped));
    }

    void MoveTo(int boundIndex)
    {
        currentBoundIndex = boundIndex;
        XPIsCapped = boundIndex >= XPBounds.Length;
    }

    int BoundAbove(int xp)
    {
        int index = 1;
        while (index < XPBounds.Length && XPBounds[index] <= xp) index++;
        return index;
    }
}

public readonly struct OnXPBoundReachedData(int oldBoundIndex, int newBoundndex, int[] bounds, bool lastBoundFinished)
{
    public readonly int oldBoundIndex = oldBoundIndex, newBoundndex = newBoundndex, numBounds = bounds.Length;
    public readonly int XPTillNextBound = newBoundndex < bounds.Length - 1 ? bounds[newBoundndex] - bounds[newBoundndex - 1] : 0;
    public readonly bool lastBoundFinished = lastBoundFinished;
}

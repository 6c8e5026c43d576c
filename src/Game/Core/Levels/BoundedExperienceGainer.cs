namespace PexloGames;

/// <summary>Passes one bound after the other as the experience grows, up to the last.</summary>
public class BoundedExperienceGainer : ExperienceGainer
{
    protected readonly int[] XPBounds;

    /// <summary>The first bound above the experience. It is also the level: bound i begins level i + 1, and the first one is 0.</summary>
    protected int currentBoundIndex;

    public BoundedExperienceGainer(int startingXP, int[] bounds) : this(1, startingXP, bounds) { }

    public BoundedExperienceGainer(int startingBoundIndex, int currentXP, int[] bounds) : base(currentXP)
    {
        XPBounds = bounds;
        MoveTo(Math.Max(startingBoundIndex, BoundAbove(currentXP)));
    }

    public event Action<OnXPBoundReachedData>? OnXPBoundReached;

    /// <summary>The last bound is reached, and nothing more is taken.</summary>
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

    /// <summary>Where the current level began; at the end, where the last but one did.</summary>
    public int CalculateLowerXPBound() => XP < 0 ? 0 : XPBounds[Math.Min(BoundAbove(XP), XPBounds.Length - 1) - 1];

    public int CalculateUpperXPBound() => XP < 0 ? 0 : XPBounds[Math.Min(BoundAbove(XP), XPBounds.Length - 1)];

    /// <summary>How far it is from the last bound to the next. Behind the last one the step stays full.</summary>
    public (int Gained, int Needed) Step => (XP - CalculateLowerXPBound(), CalculateUpperXPBound() - CalculateLowerXPBound());

    /// <summary>Sets the experience to any value; the bounds passed follow it up and down.</summary>
    protected void JumpTo(int xp)
    {
        XP = xp;
        if (BoundAbove(xp) != currentBoundIndex) PassBounds();
    }

    void PassBounds()
    {
        int before = currentBoundIndex;
        MoveTo(BoundAbove(XP));
        OnXPBoundReached?.Invoke(new(before, currentBoundIndex, XPBounds, XPIsCapped));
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

namespace PexloGames;

/// <summary>The level of a dinosaur that gains experience.</summary>
public sealed partial class ExperienceBasedLeveller : BoundedExperienceGainer, ILevellable
{
    public ExperienceBasedLeveller(int startingXP, int[] bounds) : this(1, startingXP, bounds) { }

    public ExperienceBasedLeveller(int level, int currentLevelXP, int[] bounds) : base(level, currentLevelXP, bounds)
    {
        MaxLevel = CurrentLevelCap = bounds.Length;
        OnXPBoundReached.Add(reached => OnLevelChanged.Raise(new(Level, reached.oldBoundIndex, MaxLevel)));
    }

    public Signal<OnLevelChangedData> OnLevelChanged { get; } = new();

    /// <summary>Raised after any change of experience, once the level is up to date.</summary>
    public Signal<OnXPChangedData> OnXPChanged { get; } = new();

    public int Level => currentBoundIndex;
    public int MaxLevel { get; }

    /// <summary>The highest level that <see cref="LevelUp"/> gives. Experience is not limited by it.</summary>
    public int CurrentLevelCap { get; set; }

    public override void AddXP(int xpToAdd)
    {
        int before = Level;
        base.AddXP(xpToAdd);
        OnXPChanged.Raise(new(Level != before));
    }

    /// <summary>Raises the level by adding just enough experience for the new one.</summary>
    public void LevelUp(int numLevels)
    {
        int target = Math.Clamp(Level + numLevels, 1, CurrentLevelCap);
        int missing = GetXpNeededFor(target);
        if (missing > 0) AddXP(missing);
    }

    /// <summary>Sets the experience, also to a smaller value, and updates the level.</summary>
    public void SetXP(int xp)
    {
        if (xp < 0 || xp >= XPBounds[^1])
        {
            Debug.LogError("The xp value you're trying to set exceeds the bounds or you've tried to set the xp < 0.");
            return;
        }
        int before = Level;
        JumpTo(xp);
        OnXPChanged.Raise(new(Level != before));
    }

    public int GetXpNeededToLevelUp() => Level < MaxLevel ? XPBounds[currentBoundIndex] - XP : 0;

    public int GetXpNeededFor(int level) => Math.Max(0, XPBounds[level - 1] - XP);

    public void IncreaseLevel()
    {
        Debug.Log("IncreaseLevelCalled");
        if (Level < MaxLevel) AddXP(GetXpNeededToLevelUp());
    }
}

public readonly struct OnXPChangedData(bool levelledUp)
{
    public readonly bool LevelledUp = levelledUp;
}

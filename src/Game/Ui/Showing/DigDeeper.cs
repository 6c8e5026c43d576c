namespace PexloGames;

public enum DeepEffect { EnableDisable, OnlyEnable, OnlyDisable, NoEffect }

/// <summary>Marks an object whose children come and go as if they were children of the group.</summary>
public sealed class DigDeeper : Component
{
    public DeepEffect effectChildren;

    /// <summary>Its inactive children come too.</summary>
    public bool ShowsInactive => effectChildren is DeepEffect.EnableDisable or DeepEffect.OnlyEnable;

    public bool HidesChildren => effectChildren is DeepEffect.EnableDisable or DeepEffect.OnlyDisable;
}

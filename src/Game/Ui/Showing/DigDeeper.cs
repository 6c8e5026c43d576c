namespace PexloGames;

public enum DeepEffect { EnableDisable, OnlyEnable, OnlyDisable, NoEffect }

/// <summary>Marks an object whose children are shown and hidden one by one, as if they belonged to the group directly.</summary>
public sealed class DigDeeper : Component
{
    public DeepEffect effectChildren;

    /// <summary>True if its inactive children are shown too.</summary>
    public bool ShowsInactive => effectChildren is DeepEffect.EnableDisable or DeepEffect.OnlyEnable;

    public bool HidesChildren => effectChildren is DeepEffect.EnableDisable or DeepEffect.OnlyDisable;
}

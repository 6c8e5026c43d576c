namespace PexloGames;

public enum DeepEffect { EnableDisable, OnlyEnable, OnlyDisable, NoEffect }

/// <summary>Marks an object whose children come and go as if they were children of the group.</summary>
public sealed class DigDeeper : Component
{
    public DeepEffect effectChildren;
}

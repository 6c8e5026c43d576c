namespace PexloGames.Abilities;

/// <summary>What a dinosaur can do in a fight: a spell that is cast, or a talent that always works.</summary>
[Unfinished("abilities cannot be used")]
public abstract class AbilityBase
{
    public string Key => GetType().Name;
    public int BaseLevel { get; set; }
}

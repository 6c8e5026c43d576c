namespace PexloGames.Abilities;

/// <summary>What a dinosaur can do in a fight: a spell that is cast, or a talent that always works.</summary>
[Unfinished("abilities cannot be used")]
public abstract class AbilityBase : Component
{
    public int BaseLevel;

    /// <summary>On buttons and in lists.</summary>
    public string icon = "";

    /// <summary>Saves name it by this.</summary>
    public string Key => GetType().Name;
    public string Name => Key;
    public int Level => BaseLevel;

    /// <summary>Seconds until it can be used again.</summary>
    public float CurrentCooldown { get; set; }
    public virtual bool IsBasicAbility => false;
    public virtual bool IsSuper => false;
}

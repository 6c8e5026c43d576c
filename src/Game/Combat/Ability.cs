namespace PexloGames.Abilities;

/// <summary>An ability that is cast.</summary>
[Unfinished("it cannot be cast")]
public abstract class Ability : AbilityBase
{
    /// <summary>In seconds.</summary>
    public virtual float Cooldown => 1;

    /// <summary>A share of all that there can be.</summary>
    public virtual float StaminaCost => IsSuper ? 0.95f : 0;
}

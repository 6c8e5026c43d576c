namespace PexloGames.Abilities;

/// <summary>What every dinosaur can do: bite, or strike with its tail.</summary>
[Unfinished("it never hits")]
public sealed class BasicAttack : Ability
{
    /// <summary>Whom the present or last attack is meant for.</summary>
    public BattleEntity? Target { get => field.Alive(); set; }

    public override bool IsBasicAbility => true;
    public bool IsBusy => false;
    public bool IsHeavy { get; set; }
    public bool WasBlocked { get; set; }
    public int Damage => 0;
}

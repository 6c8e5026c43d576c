namespace PexloGames;

/// <summary>Has the mounted dinosaur do what its ability buttons say.</summary>
[Unfinished("nothing happens")]
public sealed class RiderAbilityPerforming(Rider rider)
{
    public Rider Rider => rider;

    public void PerformAbilityAtIndex(int index) { }
    public void MoveToTargetAndPerformAbility(Ability ability, BattleEntity targetBattleEntity) { }
}

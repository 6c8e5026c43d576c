namespace PexloGames;

public partial class RiderCombat
{
    /// <summary>Makes the mount the current fighter if it is not yet.</summary>
    public void OnPreAbilityPerfrom()
    {
        if (rider.MountedDino?.battleEntity is { } ridden && ridden != CurrentBattleEntity) CurrentBattleEntity = ridden;
    }
}

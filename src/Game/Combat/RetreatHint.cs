namespace PexloGames;

/// <summary>Tells the player how to save his dinosaur: when he is about to lose a fight for the first time, and again after each defeat.</summary>
public sealed class RetreatHint : Component
{
    const string toldKey = "HasHeardOfRetreat";

    /// <summary>Leaves enough health for the bites that he gets on his way out.</summary>
    const float lowHealthShare = 0.45f;

    /// <summary>For who has not listened, and lost.</summary>
    public void TellAgain()
    {
        Preferences.Protected.Delete(toldKey);
        Enabled = true;
    }

    protected override void OnStarted() => Enabled = !Preferences.Protected.GetBool(toldKey);

    protected override void Tick()
    {
        if (Game.LocalRider is not { MountedDino: not null, joyPawn.isFlying: false } rider || !StoryPlay.GoesOn || !IsLosing(rider.CurrentBattleEntity)) return;
        if (!PlayerScreen.IsPlayerInWorld || DialogueManager.IsAnybodyTalking || !Tell.IsSilent) return;

        Tell.News(QuickHealController.MedicineForMount() is { Amount: > 0 }
            ? "Your dinosaur is badly hurt! Heal it with {Heal}, or hold {Ahead} and ride away"
            : "Too strong for you? Hold {Ahead} and ride away. Nobody will chase you for long",
            isStillNew: static () => IsLosing(Game.LocalDinoBattleEntity));
        Preferences.Protected.SetBool(toldKey, true);
        Enabled = false;
    }

    /// <summary>False in lessons, in which his dinosaur cannot fall.</summary>
    static bool IsLosing(BattleEntity? mount) =>
        mount is { IsBeingTargetted: true, IsDead: false, LeastHealthShare: 0 } && mount.CurrentHealth < lowHealthShare * mount.GetMaxHP();
}

namespace PexloGames;

/// <summary>
/// Notices once when the player goes through a way out. Whoever was led, pushed or thrown there, as those who tame, is not to be asked whether he wants
/// to go on, until he does so by himself.
/// </summary>
sealed class Threshold(bool isForFlyers)
{
    /// <summary>True for somebody who stands there and has not gone on yet.</summary>
    bool isAwaited;

    static bool IsTaming => TamingStateMachine.instance is { IsRunning: true };

    /// <summary>To be asked for each contact.</summary>
    /// <param name="isNew">False while he stays there.</param>
    public bool IsCrossed(Collider by, bool isNew)
    {
        if (!LocalPlayer.Is(by)) return false;

        isAwaited |= isNew;
        if (!isAwaited || Game.LocalRider is { } rider && !WantsToLeave(rider, isNew)) return false;

        isAwaited = false;
        return true;
    }

    bool WantsToLeave(Rider rider, bool isNew) =>
        !IsTaming && rider.CurrentBattleEntity.Alive()?.Carrier is null && (isForFlyers || !rider.joyPawn.isFlying)
            && (isNew ? Enters(rider) : GoesOut(rider.joyPawn));

    /// <summary>Also true for somebody who has let go of the key a moment ago.</summary>
    static bool Enters(Rider rider) => rider.joyPawn.vel != default || TamingStateMachine.Faced(rider) is null;

    /// <summary>False for somebody who turns back.</summary>
    static bool GoesOut(JoyPawn pawn) => Vector3.Dot(pawn.vel, pawn.Object.Position - (PlayerSpawner.Arrival ?? default)) > 0;
}

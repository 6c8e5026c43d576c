namespace PexloGames;

/// <summary>What becomes of a defeated dinosaur: one of the player's own is sent home, and the body of another one goes when nobody sees it.</summary>
sealed class DinoDefeat(Dino dino)
{
    /// <summary>How long it lies on the ground before it is sent home.</summary>
    const float secondsFallen = 4;

    public void Take(BattleEntity entity)
    {
        if (dino.Whose is Whose.Wild or Whose.Story && dino.Object.Get<VisibilityDetectorMonitor>() is { } monitor) dino.Hear(monitor.OnVisibilityChanged, LeaveUnseen);
        dino.TellDeath();
        bool fallsWithRider = dino.Owner?.CurrentBattleEntity == entity; // then the film of the defeat sends it home
        if (dino.IsCaptured && dino.OutOfHabitat && !fallsWithRider) dino.After(Wait.Seconds(secondsFallen), dino.GoHome);
        if (dino.Owner?.followingDino == dino) dino.Owner.StopLeading();
        if (dino.AI is { Enabled: true } mind) mind.DisableDinoAI();
        dino.LockOffIfPlayersTarget(entity);
    }

    void LeaveUnseen(bool visible)
    {
        if (visible) return;

        dino.Unhear(dino.Object.Get<VisibilityDetectorMonitor>()?.OnVisibilityChanged, LeaveUnseen);
        if (dino.Object.Get<SinkAndDestroy>() is { } grave) grave.Sink(dino.DestroyDino);
        else dino.DestroyDino();
    }
}

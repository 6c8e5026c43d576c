namespace PexloGames;

/// <summary>
/// A menu wheel for the player or a dinosaur. It closes in a new area, when the player gets on, gets off, becomes his dinosaur or its rider,
/// or rides on, when his dinosaur begins or ends to follow him, when a fight begins in the saddle, and when he or his dinosaur falls.
/// </summary>
public abstract class CharacterWheel : UIContextWheelSerializable
{
    Rider? heardRider;

    /// <summary>Whether he played as his dinosaur when it opened. Its actions are others then.</summary>
    bool isOfDino;

    public override void ShowChildren()
    {
        HearRider();
        isOfDino = heardRider.Alive() is { PlayingAsDino: true };
        base.ShowChildren();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Hear(EnvironmentSceneChanger.NewSceneLoaded, HideInNewScene);
        HearRider();
    }

    protected override void Tick()
    {
        base.Tick();
        if (Showing && heardRider.Alive() is { MountedDino: not null } rider && (rider.joyPawn.IsSteered || rider.PlayingAsDino != isOfDino)) Hide();
    }

    /// <summary>Listens to the player's current character, which may have been created again.</summary>
    void HearRider()
    {
        if (heardRider.Alive() is not null || (heardRider = Game.LocalRider) is not { } rider) return;

        Hear(rider.OnMountedDinoChanged, Hide);
        Hear(rider.riderLeadController.OnFollowingDinoChanged, Hide);
        Hear(rider.OnPlayerKilled, HideWithRider);
        Hear(rider.OnPlayerDinoKilled, HideWithDino);
        Hear(rider.OnInCombatChanged, HideInFight);
    }

    void HideInNewScene(SceneReference scene) => Hide();
    void HideWithRider(Rider rider) => Hide();
    void HideWithDino(Dino dino) => Hide();

    void HideInFight(bool inCombat)
    {
        if (inCombat && heardRider.Alive()?.MountedDino is not null) Hide();
    }
}

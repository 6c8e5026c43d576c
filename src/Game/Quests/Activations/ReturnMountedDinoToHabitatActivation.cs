namespace PexloGames;

/// <summary>Sends the player's dinosaur home, whether he rides it or it waits somewhere. He continues on foot.</summary>
public sealed partial class ReturnMountedDinoToHabitatActivation : QuestActivation
{
    Routine? waiting;

    /// <summary>While somebody is after him it stays: on foot he would fall by the first blow. So it does in a match, and where it has fallen.</summary>
    static bool CanSpareIt =>
        StoryPlay.GoesOn && !SceneLoader.loadingScene && Game.LocalRider is not { IsAttacked: true } && GameManager.Instance is not { IsPlayerBeaten: true };

    /// <summary>Whoever flies away from them would stand on the ground all at once, unless a film covers it or he hears why.</summary>
    static bool CanGetOff => Game.LocalRider is not { joyPawn.isFlying: true } || PlayerScreen.IsFilmRunning || DialogueManager.Instance is { IsRunning: true };

    /// <summary>He may come back from a match on it, and hear only then that it is at home.</summary>
    public override void GoOn()
    {
        base.GoOn();
        bool isGameStarting = OversightModel.Instance.StoryQuestController.QuestsModel is null; // then he is on foot
        if (!WaitsForBase && !isGameStarting && QuestDialogueHandler.IsTalkAhead) SendHome();
    }

    public override void StopActivation() => GameManager.Instance?.Stop(waiting);

    protected override void ActivateImpl()
    {
        ReturnInBase();
        if (!WaitsForBase) SendHome();
    }

    partial bool WaitsForBase { get; }
    partial void ReturnInBase();

    void SendHome()
    {
        StopActivation();
        if (CanSpareIt) ReturnDino();
        else waiting = GameManager.Instance?.After(Wait.Until(static () => CanSpareIt && CanGetOff), ReturnDino);
    }

    static void ReturnDino()
    {
        if (Game.CurrentOutOfHabitatDino.Alive() is not { } dino) return;

        Debug.Log("Returning dino to habitat");
        HabitatManager.Instance.ReturnToHabitat(dino);
    }
}

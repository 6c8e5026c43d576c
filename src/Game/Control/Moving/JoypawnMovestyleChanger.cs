namespace PexloGames;

/// <summary>Connects the button for running and sneaking with the pawn.</summary>
public sealed class JoypawnMovestyleChanger : Component
{
    JoyPawn joypawn = null!;
    MovestyleUI? moveStyleUI;

    public void Initialize(MovestyleUI moveStyleUI)
    {
        this.moveStyleUI = moveStyleUI;
        moveStyleUI.OnButtonPressed += HandleButtonPress;
    }

    public void HandleButtonPress(MovementStyle style) => joypawn.JoyMovementStyle = style;

    /// <summary>Pulses the button until it is pressed.</summary>
    public void StartSneakButtonPrompt() => moveStyleUI.Alive()?.StartSneakPrompt();

    protected override void OnCreated()
    {
        joypawn = Object.Get<JoyPawn>()!;
        joypawn.JoyMovementStyle = MovementStyle.RUNNING;
    }

    protected override void OnDestroyed()
    {
        if (moveStyleUI.Alive() is { } button) button.OnButtonPressed -= HandleButtonPress;
    }
}

namespace PexloGames;

/// <summary>Connects the button for running and sneaking with the pawn.</summary>
public sealed class JoypawnMovestyleChanger : Component
{
    JoyPawn joypawn = null!;
    MovestyleUI? moveStyleUI;

    public void Initialize(MovestyleUI moveStyleUI)
    {
        this.moveStyleUI = moveStyleUI;
        Hear(moveStyleUI.OnButtonPressed, HandleButtonPress);
    }

    public void HandleButtonPress(MovementStyle style) => joypawn.JoyMovementStyle = style;

    /// <summary>Pulses the button until it is pressed. During a film and in the saddle there is none, so it begins afterwards.</summary>
    public void StartSneakButtonPrompt() =>
        After(Wait.Until(() => moveStyleUI.Alive() is not { button.Object.IsActive: false }), () => moveStyleUI.Alive()?.StartSneakPrompt());

    protected override void OnCreated()
    {
        joypawn = Object.Get<JoyPawn>()!;
        joypawn.JoyMovementStyle = MovementStyle.RUNNING;
    }
}

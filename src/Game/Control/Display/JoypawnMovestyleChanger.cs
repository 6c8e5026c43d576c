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

    /// <summary>
    /// Pulses the button while he should sneak and does not. During a film and in the saddle there is no button, so it begins afterwards.
    /// </summary>
    public void StartSneakButtonPrompt(Func<bool> shouldSneak)
    {
        After(Wait.Until(() => !IsNeeded() || moveStyleUI.Alive() is not { button.Object.IsActive: false }), () =>
        {
            if (IsNeeded()) moveStyleUI.Alive()?.StartSneakPrompt(IsNeeded);
        });

        bool IsNeeded() => joypawn.JoyMovementStyle != MovementStyle.SNEAKING && shouldSneak();
    }

    protected override void OnCreated()
    {
        joypawn = Object.Get<JoyPawn>()!;
        joypawn.JoyMovementStyle = MovementStyle.RUNNING;
    }
}

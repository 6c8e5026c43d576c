/*
 * Ties one reusable wheel to a clicked dinosaur. The manager first asks CheckSameClick, which
 * toggles the wheel on a match and closes it otherwise. Without a match in the pool, one copy gets
 * its target from InitActions and opens through ShowUnit after a short delay.
 */
namespace PexloGames;

/// <summary>The menu wheel over one of the player's dinosaurs.</summary>
public sealed class DinoContextWheelUnit : ContextWheelUnit
{
    public UIContextWheelDinoSerializable uIContextWheelHorseSerializable = null!;
    public UIContextWheelTrigger uIContextWheelTrigger = null!;

    public override UIContextWheelSerializable Wheel => uIContextWheelHorseSerializable;

    public override void ShowUnit()
    {
        Show();
        uIContextWheelHorseSerializable.Show();
    }

    public override void HideUnit() => uIContextWheelHorseSerializable.Hide();

    public override bool CheckSameClick(ContextWheelInputWrapper input)
    {
        // A copy that has had no dinosaur yet never matches, even if the click carries none.
        if (uIContextWheelTrigger.attachedHorse is { } attached && attached == input.clickedDino)
        {
            uIContextWheelHorseSerializable.Toggle();
            return true;
        }
        uIContextWheelHorseSerializable.Hide();
        return false;
    }

    public override void InitActions(ContextWheelInputWrapper input)
    {
        if (input.clickedDino.Alive() is not { } dino) return;

        uIFollowHide.target = dino.contextWheelNode;
        // Set both together: the trigger's reference decides the next CheckSameClick.
        uIContextWheelTrigger.attachedHorse = uIContextWheelHorseSerializable.attachedDino = dino;
        uIContextWheelHorseSerializable.InitButtonAction();
        if (dino.penDinoTimerHUD is { } countdown) uIContextWheelHorseSerializable.ObjectToHideWhileDisplay = countdown;
    }
}

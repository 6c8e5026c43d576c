/*
 * Ties a player wheel to the rider who was clicked: InitActions stores him in the wheel, and
 * CheckSameClick compares later clicks with him to choose between toggling and hiding.
 */
namespace PexloGames;

/// <summary>The menu wheel over a player.</summary>
public class PlayerContextWheelUnit : ContextWheelUnit
{
    public UIContextWheelPlayerSerializable uIContextWheelPlayerSerializable = null!;

    public override UIContextWheelSerializable Wheel => uIContextWheelPlayerSerializable;

    public override void ShowUnit()
    {
        Show();
        uIContextWheelPlayerSerializable.Show();
    }

    public override void HideUnit() => uIContextWheelPlayerSerializable.Hide();

    public override bool CheckSameClick(ContextWheelInputWrapper input)
    {
        // The pattern asks for a live rider first, so a wheel without a rider and a click without
        // a player do not count as a match.
        if (uIContextWheelPlayerSerializable.attachedRider is { } attached && attached == input.clickedPlayer)
        {
            uIContextWheelPlayerSerializable.Toggle();
            return true;
        }
        uIContextWheelPlayerSerializable.Hide();
        return false;
    }

    public override void InitActions(ContextWheelInputWrapper input)
    {
        // Without a live rider the wheel keeps its former rider and actions.
        if (input.clickedPlayer.Alive() is not { } rider) return;

        uIFollowHide.target = rider.Object;
        uIContextWheelPlayerSerializable.attachedRider = rider;
        uIContextWheelPlayerSerializable.InitButtonAction();
    }
}

/*
 * Ties one reusable wheel to a habitat place and switches that place's own UI opposite to it:
 * ShowUnit turns it off, HideUnit on again. The place is remembered only in the wheel's
 * habitatEntranceManager, which InitActions replaces, so HideUnit has to run before that, as
 * CheckSameClick does on a mismatch.
 */
namespace PexloGames;

/// <summary>The menu wheel over a place for a habitat.</summary>
public sealed class HabitatContextWheelUnit : ContextWheelUnit
{
    public UIContextWheelHabitatSerializable uIContextWheelStableConstruction = null!;

    public override UIContextWheelSerializable Wheel => uIContextWheelStableConstruction;

    HabitatEntranceManager? Sign => uIContextWheelStableConstruction.habitatEntranceManager.Alive();

    public override void ShowUnit()
    {
        Show();
        uIContextWheelStableConstruction.Show();
        Sign?.ShowUI(false);
    }

    public override void HideUnit()
    {
        // Before the first InitActions, or once the place is destroyed, there is nothing to close.
        if (Sign is null) return;

        uIContextWheelStableConstruction.Hide();
        Sign?.ShowUI(true);
    }

    public override bool CheckSameClick(ContextWheelInputWrapper input)
    {
        if (Sign is null) return false;
        // Sign is not null here, so a click without a living node cannot match.
        if (Sign == input.clickedHabitatNode.Alive()?.habitatEntranceManager)
        {
            uIContextWheelStableConstruction.Toggle();
            return true;
        }
        HideUnit();
        return false;
    }

    public override void InitActions(ContextWheelInputWrapper input)
    {
        if (input.clickedHabitatNode.Alive() is not { } node) return;

        uIFollowHide.target = node.habitat?.habitatEntranceParent;
        uIContextWheelStableConstruction.habitatEntranceManager = node.habitatEntranceManager;
        uIContextWheelStableConstruction.InitButtonAction();
    }
}

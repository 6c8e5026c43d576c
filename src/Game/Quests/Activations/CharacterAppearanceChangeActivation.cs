/*
 * Calls ChangeWeapon on the local rider's look before toggling the tank at tankIndex; without a
 * look it does nothing and does not retry.
 */
namespace PexloGames;

/// <summary>Changes the tank that the player's character carries.</summary>
public sealed partial class CharacterAppearanceChangeActivation : QuestActivation
{
    public bool toggleTank;
    public int tankIndex;

    protected override void ActivateImpl()
    {
        if (Game.LocalRider?.Look is not { } look) return;

        ChangeWeapon(look);
        if (toggleTank) look.ToggleTank(tankIndex);
    }

    partial void ChangeWeapon(CharacterAppearance look);
}

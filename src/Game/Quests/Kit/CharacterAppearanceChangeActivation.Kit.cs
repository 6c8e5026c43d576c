/*
 * Toggles the weapon at collectorIndex when toggleCollector is set, and otherwise leaves the look
 * unchanged.
 */
namespace PexloGames;

public partial class CharacterAppearanceChangeActivation
{
    public bool toggleCollector;
    public int collectorIndex;

    partial void ChangeWeapon(CharacterAppearance look)
    {
        if (toggleCollector) look.ToggleWeapon(collectorIndex);
    }
}

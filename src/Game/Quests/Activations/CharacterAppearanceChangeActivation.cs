namespace PexloGames;

/// <summary>The player carries another weapon or tank from now on.</summary>
public sealed class CharacterAppearanceChangeActivation : QuestActivation
{
    public bool toggleCollector;
    public int collectorIndex;
    public bool toggleTank;
    public int tankIndex;

    protected override void ActivateImpl()
    {
        if (PlayerSpawner.instance?.localPlayerRiderScript?.riderAnim.Object.GetBelow<NetCharacterAppearance>(alsoInactive: true) is not { } look) return;

        if (toggleCollector) look.ToggleWeapon(collectorIndex);
        if (toggleTank) look.ToggleTank(tankIndex);
    }
}

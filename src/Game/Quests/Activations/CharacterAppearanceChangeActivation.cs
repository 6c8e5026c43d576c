namespace PexloGames;

/// <summary>Changes the weapon or the tank that the player's character carries.</summary>
public sealed class CharacterAppearanceChangeActivation : QuestActivation
{
    public bool toggleCollector;
    public int collectorIndex;
    public bool toggleTank;
    public int tankIndex;

    protected override void ActivateImpl()
    {
        if (Game.LocalRider?.Look is not { } look) return;

        if (toggleCollector) look.ToggleWeapon(collectorIndex);
        if (toggleTank) look.ToggleTank(tankIndex);
    }
}

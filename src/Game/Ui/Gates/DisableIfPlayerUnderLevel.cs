/*
 * Checks the player's level whenever it is enabled. If the level is too low, it switches the other
 * components off and listens for level changes until the level suffices, then switches them on and
 * disables itself.
 */
namespace PexloGames;

/// <summary>Disables all other components on its object until the player has reached a rank.</summary>
public sealed class DisableIfPlayerUnderLevel : Component
{
    public int enableAtPlayerLevel = 3;

    Component[] behaviours = [];
    PlayerXpBank? bank;

    protected override void OnEnabled()
    {
        // Leaves itself out, because it has to stay enabled to hear the level change.
        behaviours = [.. Object.GetAll<Component>().Where(behaviour => behaviour != this)];
        bank = OversightModel.Instance?.PlayerXpBank;
        if (bank is null) return;

        if (bank.PlayerLevel >= enableAtPlayerLevel)
        {
            Enabled = false;
            return;
        }
        Switch(false);
        HearWhileOn(bank.PlayerLevelChanged, OpenAtRank);
    }

    void OpenAtRank(object? sender, IntIdEventArgs rank)
    {
        if (bank?.PlayerLevel < enableAtPlayerLevel) return;

        Switch(true);
        Enabled = false;
    }

    void Switch(bool isOn)
    {
        // A component may have been destroyed since the list was made.
        foreach (var behaviour in behaviours)
            if (behaviour.IsAlive) behaviour.Enabled = isOn;
    }
}

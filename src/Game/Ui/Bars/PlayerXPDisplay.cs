using System.Globalization;

namespace PexloGames;

/// <summary>Shows the player's rank and the progress to the next. A new rank appears when the bar is full.</summary>
public sealed class PlayerXPDisplay : Component
{
    public Label playerLevel = null!;

    BarDisplay? xpBar;
    PlayerXpBank? bank;

    public void UpdatePlayerXPDisplay()
    {
        if (bank is not null) xpBar.Alive()?.UpdateDisplay(bank.CurrentXpForLevel, OversightModel.Instance.StoryQuestController.QuestsModel?.XpToEarn ?? bank.TotalXpForLevel);
    }

    public void UpdatePlayerLevelDisplay()
    {
        if (bank is not null) playerLevel.text = bank.PlayerLevel.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnCreated() => xpBar = Object.Get<BarDisplay>();

    protected override void OnStarted()
    {
        bank = OversightModel.Instance?.PlayerXpBank;
        if (bank is null || xpBar.Alive() is not { } bar) return;

        Hear(bank.PlayerXPValueChanged, UpdatePlayerXPDisplay);
        Hear(bar.EndOfBarReached, UpdatePlayerLevelDisplay);
        Hear(bar.BarUpdateComplete, UpdatePlayerLevelDisplay);
        UpdatePlayerXPDisplay();
        UpdatePlayerLevelDisplay();
    }
}

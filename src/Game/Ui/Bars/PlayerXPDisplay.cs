using System.Globalization;

namespace PexloGames;

/// <summary>Shows the player's rank and the progress to the next. A new rank appears when its popup has told the player; until then the bar is full.</summary>
public sealed class PlayerXPDisplay : Component
{
    public Label playerLevel = null!;

    BarDisplay? xpBar;
    PlayerXpBank? bank;

    /// <summary>What the known rank takes.</summary>
    int total = 1;

    int KnownRank => RankUpManager.Instance?.KnownRank ?? bank!.PlayerLevel;

    public void UpdatePlayerXPDisplay()
    {
        if (bank is null) return;

        bool isRankNews = KnownRank < bank.PlayerLevel;
        if (!isRankNews) total = OversightModel.Instance.StoryQuestController.QuestsModel?.XpToEarn ?? bank.TotalXpForLevel;
        xpBar.Alive()?.UpdateDisplay(isRankNews ? total : bank.CurrentXpForLevel, total);
    }

    public void UpdatePlayerLevelDisplay()
    {
        if (bank is not null) playerLevel.text = KnownRank.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnCreated() => xpBar = Object.Get<BarDisplay>();

    protected override void OnStarted()
    {
        bank = OversightModel.Instance?.PlayerXpBank;
        if (bank is null || xpBar.Alive() is not { } bar) return;

        Hear(bank.PlayerXPValueChanged, UpdatePlayerXPDisplay);
        Hear(RankUpManager.Instance?.HandedOver, UpdatePlayerXPDisplay);
        Hear(bar.EndOfBarReached, UpdatePlayerLevelDisplay);
        Hear(bar.BarUpdateComplete, UpdatePlayerLevelDisplay);
        UpdatePlayerXPDisplay();
        UpdatePlayerLevelDisplay();
    }
}

using System.Globalization;

namespace PexloGames;

/// <summary>The player's rank and the way to the next one. The new number appears when the bar has run to its end.</summary>
public sealed class PlayerXPDisplay : Component
{
    public Label playerLevel = null!;

    BarDisplay? xpBar;
    PlayerXpBank? bank;

    public void UpdatePlayerXPDisplay()
    {
        if (bank is not null) xpBar.Alive()?.UpdateDisplay(bank.CurrentXpForLevel, bank.TotalXpForLevel);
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

        bank.PlayerXPValueChanged += UpdatePlayerXPDisplay;
        bar.EndOfBarReached += UpdatePlayerLevelDisplay;
        bar.BarUpdateComplete += UpdatePlayerLevelDisplay;
        UpdatePlayerXPDisplay();
        UpdatePlayerLevelDisplay();
    }

    protected override void OnDestroyed()
    {
        if (bank is not null) bank.PlayerXPValueChanged -= UpdatePlayerXPDisplay;
    }
}

using System.Globalization;

namespace PexloGames;

/// <summary>A button in a habitat's menu wheel. It shows the price of the next level, or the remaining time of an upgrade.</summary>
public sealed class UpgradeHabitatButton : Component
{
    static readonly Colour possible = Colour.White, impossible = new(0.5f, 0.5f, 0.5f);

    public Label nextLevelLabel = null!, costLabel = null!;
    public Sprite resourceIcon = null!, iconSprite = null!;
    public Button upgradeButton = null!;
    public TimeDelayUI timeDelayUI = null!;

    public void SetUpgradeDetails(Habitat habitat)
    {
        bool canUpgrade = !habitat.IsUpgrading && habitat.IsHabitatAbleToUpgrade();
        int cost = canUpgrade ? habitat.habitatData.NextLevel?.GoldCost ?? 0 : 0;

        upgradeButton.shown = canUpgrade ? null : ButtonState.Disabled; // a click tells why
        nextLevelLabel.Object.ActiveSelf = canUpgrade;
        // The interface counts levels from 1, and this is the next one.
        nextLevelLabel.text = ((int)habitat.habitatLevel + 2).ToString(CultureInfo.InvariantCulture);
        costLabel.Object.ActiveSelf = resourceIcon.Object.ActiveSelf = cost > 0;
        costLabel.text = Terms.Number(cost);
        iconSprite.Object.ActiveSelf = !habitat.IsUpgrading;
        iconSprite.Colour = canUpgrade ? possible : impossible;
        timeDelayUI.Object.ActiveSelf = habitat.IsUpgrading;
        timeDelayUI.SetTimeDelay(habitat.habitatData.habitatUpgradeTimeDelay);
    }
}

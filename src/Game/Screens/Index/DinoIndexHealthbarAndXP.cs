/*
 * Copies one dinosaur's numbers into bars and labels; it listens to nothing, so the previewer
 * calls it again after feeding or healing.
 */
namespace PexloGames;

/// <summary>The bars for the health and the experience of the selected dinosaur.</summary>
public sealed class DinoIndexHealthbarAndXP : Component
{
    public Label healthLabel = null!, xpLabel = null!;
    public Sprite healthFillSprite = null!, xpFillSprite = null!;

    public void InitializeToDino(PlayerDino dino)
    {
        healthFillSprite.fillAmount = dino.HealthAsPercent;
        healthLabel.text = $"{Terms.Number(dino.CurrentHealth)}/{Terms.Number(dino.Stats.TotalHealth)}";

        var (gained, needed) = dino.experienceBasedLeveller.Step;
        // At 0 needed there is nothing to divide by, so the bar is full; 30 of 120 fills a
        // quarter.
        xpFillSprite.fillAmount = needed > 0 ? (float)gained / needed : 1;
        xpLabel.text = needed > 0 ? $"{Terms.Number(gained)}/{Terms.Number(needed)}" : "";
    }
}

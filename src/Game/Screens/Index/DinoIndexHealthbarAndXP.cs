using System.Globalization;

namespace PexloGames;

/// <summary>How well the dinosaur is, and how far it is on its way to the next level.</summary>
public sealed class DinoIndexHealthbarAndXP : Component
{
    public Label healthLabel = null!, xpLabel = null!;
    public Sprite healthFillSprite = null!, xpFillSprite = null!;

    public void InitializeToDino(PlayerDino dino)
    {
        healthFillSprite.fillAmount = dino.HealthAsPercent;
        healthLabel.text = $"{Written(dino.CurrentHealth)}/{Written(dino.Stats.TotalHealth)}";

        var (gained, needed) = dino.experienceBasedLeveller.Step;
        xpFillSprite.fillAmount = needed > 0 ? (float)gained / needed : 1;
        xpLabel.text = needed > 0 ? $"{gained}/{needed}" : "";
    }

    static string Written(float health) => health.ToString("G7", CultureInfo.InvariantCulture);
}

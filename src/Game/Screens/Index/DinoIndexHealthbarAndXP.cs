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

        var learning = dino.experienceBasedLeveller;
        int lower = learning.CalculateLowerXPBound(), upper = learning.CalculateUpperXPBound();
        xpFillSprite.fillAmount = upper > lower ? (float)(learning.XP - lower) / (upper - lower) : 1;
        xpLabel.text = upper > lower ? $"{learning.XP - lower}/{upper - lower}" : "";
    }

    static string Written(float health) => health.ToString("G7", CultureInfo.InvariantCulture);
}

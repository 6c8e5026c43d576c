/*
 * Reads the cooldown back from the fill amount of its sprite.
 */
namespace PexloGames;

public partial class CooldownSprite
{
    public float GetCooldownPercent() => sprite.fillAmount;
}

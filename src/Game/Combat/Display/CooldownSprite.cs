namespace PexloGames;

/// <summary>Covers a button for as long as it cannot be used again.</summary>
public sealed class CooldownSprite : Component
{
    public Sprite sprite => Object.Get<Sprite>()!;

    public void SetCooldownFillPercent(float currentCooldownTime, float totalCooldownTime) =>
        sprite.fillAmount = totalCooldownTime > 0 ? Math.Clamp(currentCooldownTime / totalCooldownTime, 0, 1) : 0;

    public float GetCooldownPercent() => sprite.fillAmount;

    protected override void OnCreated()
    {
        if (sprite.fill == Fill.Whole) sprite.fill = Fill.Round;
    }
}

/*
 * Shows the formatted quantity and icon of one reward, and on request makes the item bounce with
 * an optional particle effect.
 */
namespace PexloGames;

/// <summary>One reward in a popup, which appears with a burst of light.</summary>
public sealed class RewardItemUI : Component
{
    const float punch = 0.5f, punchSeconds = 0.5f, effectSeconds = 4;

    public Sprite itemIcon = null!;
    public Label quantityLabel = null!;
    public Template? rewardParticleEffect;

    public void SetQuantityLabel(int quantity) => quantityLabel.text = Terms.Number(quantity);
    public void SetSprite(string sprite) => itemIcon.sprite = sprite;

    public void DoRewardEffect()
    {
        Object.PunchScale(new Vector3(punch), punchSeconds);
        // The copy is placed one unit towards negative Z from the item and removed after 4
        // seconds, so that effects don't pile up.
        if (rewardParticleEffect is not null)
            Objects.Destroy(Objects.Copy(rewardParticleEffect, Object.Position - Vector3.UnitZ, Quaternion.Identity), effectSeconds);
    }
}

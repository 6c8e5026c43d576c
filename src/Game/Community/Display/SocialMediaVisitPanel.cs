/*
 * Switches a panel between two states: the reward with its count before the visit, and the check
 * icon after it. SetVisitReward only fills in the number, while SetVisitedCheckbox decides what is
 * visible.
 */
namespace PexloGames;

/// <summary>One page on the web, with the reward for the first visit.</summary>
public sealed class SocialMediaVisitPanel : Component
{
    public SceneObject rewardParent = null!;
    public Label rewardCountLabel = null!, visitLabel = null!;
    public Sprite checkIcon = null!;

    public void SetVisitReward(int reward) => rewardCountLabel.text = Terms.Number(reward);

    public void SetVisitedCheckbox(bool visited)
    {
        DynamicLocalizedUILabel.On(visitLabel).SetTextFromTerm(visited ? "CLAIMED!" : "FOLLOW US!");
        checkIcon.Object.ActiveSelf = visited;
        // Both objects get the same value, the opposite of the check icon's.
        rewardParent.ActiveSelf = rewardCountLabel.Object.ActiveSelf = !visited;
    }
}

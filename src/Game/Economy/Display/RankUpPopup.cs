/*
 * Plays a timed sequence for a new rank and lets the player end it with one press. DisplayRankUp
 * starts it: the old rank at once, the new one after 1 second, the rewards on a fully unfolded
 * sheet after 2, and the claim button after 3. Tick accepts presses meanwhile; one that comes
 * before the button is kept in goesOn and carried out by ShowClaimButton. Both ways end in
 * OnClaimButtonPressed, which hides the popup and sends the rewards flying to the counters.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The popup for a new rank, with its rewards.</summary>
public sealed partial class RankUpPopup : PopupWindow
{
    const float secondsToNewRank = 1, secondsToRewards = 2, secondsToClaim = 1;
    const float punch = 0.1f, rankPunchSeconds = 0.3f, claimPunchSeconds = 0.5f;

    /// <summary>The sheet is low until there are rewards to put on it.</summary>
    const float heightWithoutRewards = 160, secondsToUnfold = 0.3f;

    public Widget sheet = null!;
    public Label rankLabel = null!, bodyLabel = null!;
    public Grid rewardGrid = null!;
    public Template rewardPrefab = null!;
    public Button claimButton = null!;

    RankUpData? rankUpData;

    /// <summary>Whoever still strikes would take the card away unread.</summary>
    readonly Deliberate answer = new(pause: 1.5, atMost: 4.5);
    /// <summary>
    /// Read once in OnCreated, before Unfold first changes the sheet. Every later height and
    /// position is derived from them.
    /// </summary>
    float fullHeight, middle;

    /// <summary>True if the player has pressed before the button came.</summary>
    bool goesOn;

    public override bool GoesWhenHidden => true;

    public void DisplayRankUp(RankUpData rankUpData)
    {
        this.rankUpData = rankUpData;
        answer.Begin();
        goesOn = false;
        Show();
        // Comes after Show, because a button still enabled from an earlier rank counts as visible
        // in ShowChildren.
        claimButton.Object.ActiveSelf = claimButton.Enabled = false;
        SetRankLabel(rankUpData.newLevel - 1, doAnimation: false);
        Unfold(heightWithoutRewards);
        After(Wait.RealSeconds(secondsToNewRank), () => SetRankLabel(rankUpData.newLevel, doAnimation: true));
        // Starts early by the length of the unfolding, at 1.7 seconds, so that the sheet is open
        // when the rewards arrive at 2.
        After(Wait.RealSeconds(secondsToRewards - secondsToUnfold), () => Tweens.To(() => sheet.height, Unfold, fullHeight, secondsToUnfold, this));
        After(Wait.RealSeconds(secondsToRewards), () => AddRewardsToGrid(rankUpData.rankUpRewards));
        SoundManager.Instance?.PlayRankUp();
    }

    public void SetRankLabel(int number, bool doAnimation)
    {
        rankLabel.text = number.ToString(CultureInfo.InvariantCulture);
        if (doAnimation) rankLabel.Object.PunchScale(new Vector3(punch), rankPunchSeconds);
    }

    public void AddRewardsToGrid(RankUpRewards rewards)
    {
        // Sets the exact final height, on which the body text depends, even if the tween has not
        // quite arrived.
        Unfold(fullHeight);
        rewardGrid.Object.DestroyAllChildren();
        foreach (var reward in rewards.supplyAndQuantity)
        {
            var item = Interface.AddChild(rewardGrid.Object, rewardPrefab).Get<RewardItemUI>()!;
            item.SetQuantityLabel(reward.quantity);
            item.SetSprite(reward.supply.SpriteName);
            item.DoRewardEffect();
        }
        rewardGrid.Reposition();
        After(Wait.RealSeconds(secondsToClaim), ShowClaimButton);
    }

    protected override void OnCreated()
    {
        (fullHeight, middle) = (sheet.height, sheet.y);
        claimButton.Clicks.Add(OnClaimButtonPressed);
    }

    protected override void Tick()
    {
        // Until the button is enabled, a press anywhere counts as well as the key. Afterwards only
        // the key is handled here.
        if (!Showing || !KeyBindings.WentDown("Continue") && (claimButton.Enabled || !Input.PointerWentDown)) return; // then he has to hit the button
        if (!answer.Takes()) return;

        if (claimButton.Enabled) claimButton.Click();
        else goesOn = true;
    }

    /// <summary>Leaves the button out, because it follows after all rewards.</summary>
    protected override void ShowChildren(IReadOnlyList<SceneObject>? ignoreTransforms) =>
        base.ShowChildren(claimButton.Enabled ? ignoreTransforms : [.. ignoreTransforms ?? [], claimButton.Object]);

    /// <summary>The upper edge stays where it is.</summary>
    void Unfold(float height)
    {
        (sheet.height, sheet.y) = (height, middle + (fullHeight - height) / 2);
        bodyLabel.Object.ActiveSelf = height >= fullHeight;
    }

    void ShowClaimButton()
    {
        // Enabled even while the popup is hidden, so that ShowChildren no longer leaves the button
        // out when it is shown again.
        claimButton.Enabled = true;
        if (!Showing) return;

        claimButton.Object.ActiveSelf = true;
        claimButton.Object.PunchScale(new Vector3(punch), claimPunchSeconds);
        if (goesOn) After(Wait.RealSeconds(claimPunchSeconds), () =>
        {
            // Checked again, because the popup may have been closed while the button was still
            // bouncing.
            if (Showing) claimButton.Click();
        });
    }

    /// <summary>Only plays the rewards' animation: the player received them with the rank.</summary>
    void OnClaimButtonPressed()
    {
        Hide();
        foreach (var reward in rankUpData?.rankUpRewards.supplyAndQuantity ?? [])
        {
            ResourceCollectionEmitter.SpawnCounter(reward.supply, reward.quantity, isGivenAlready: true);
            if (reward.supply.AssetName == "Gems") SoundManager.Instance?.PlayOnce(SoundManager.Instance.gainGems, 1);
        }
    }
}

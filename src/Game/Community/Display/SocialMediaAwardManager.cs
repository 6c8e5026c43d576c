/*
 * Ties each reward to a saved flag, so that it is given once. Visit handles the four pages with a
 * flag each, AllocateLinkChestPrize handles the chest and sharing with one common flag, and the
 * login relies on HasLoggedInBefore of the controller. Page and chest rewards set the flag and add
 * the food inside one Till.Give. ShowVisits then brings the checkboxes in line with the saved
 * flags.
 */
namespace PexloGames;

/// <summary>Opens the game's pages on the web, and gives food for the first visit to each of them and for sharing the game.</summary>
public sealed class SocialMediaAwardManager : Component
{
    /// <summary>
    /// These keys are in the players' saved data. With a changed key an earlier visit would no
    /// longer be found, and its reward would be given again.
    /// </summary>
    public const string POSTED_PROMOTIONAL_LINK = "hasPostedPromotionalLinkBefore", HAS_VISITED_SOCIAL_NETWORK = "VisitedSocialNetwork",
        HAS_VISITED_PHOTO_PAGE = "VisitedPhotoPage",
        HAS_VISITED_NEWS_PAGE = "VisitedNewsPage", HAS_VISITED_VIDEO_PAGE = "VisitedVideoPage";

    public SocialNetworkController socialNetworkController = null!;
    public Supply food = null!;
    public Label? loginRewardLabel;
    public Sprite loginRewardSprite = null!;
    public SocialMediaVisitPanel visitedSocialNetworkPanel = null!, visitedPhotoPagePanel = null!, visitedNewsPagePanel = null!, visitedVideoPagePanel = null!;

    /// <summary>The panel of the reward that every button of the chest and sharing have in common.</summary>
    public SocialMediaVisitPanel chestPanel = null!;

    public bool HasPostedPromotionLinkBefore => Has(POSTED_PROMOTIONAL_LINK);
    public bool HasVisitedSocialNetwork => Has(HAS_VISITED_SOCIAL_NETWORK);
    public bool HasVisitedPhotoPage => Has(HAS_VISITED_PHOTO_PAGE);
    public bool HasVisitedNewsPage => Has(HAS_VISITED_NEWS_PAGE);
    public bool HasVisitedVideoPage => Has(HAS_VISITED_VIDEO_PAGE);

    /// <summary>
    /// Each of these buttons earns its own reward, so a player can collect four.
    /// </summary>
    [ByName] public void SocialNetworkLink() => Visit(MakersPages.SocialNetwork, HAS_VISITED_SOCIAL_NETWORK);
    [ByName] public void PhotoPageLink() => Visit(MakersPages.PhotoPage, HAS_VISITED_PHOTO_PAGE);
    [ByName] public void NewsPageLink() => Visit(MakersPages.NewsPage, HAS_VISITED_NEWS_PAGE);
    [ByName] public void VideoPageLink() => Visit(MakersPages.VideoPage, HAS_VISITED_VIDEO_PAGE);

    /// <summary>
    /// These share one reward with each other and with sharing: after the first of them the others
    /// only open their page.
    /// </summary>
    [ByName] public void PhotoPageChestLink() => OpenForChest(MakersPages.PhotoPage);
    [ByName] public void NewsPageChestLink() => OpenForChest(MakersPages.NewsPage);
    [ByName] public void VideoPageChestLink() => OpenForChest(MakersPages.VideoPage);

    /// <summary>Gives that reward only once.</summary>
    [ByName]
    public void AllocateLinkChestPrize()
    {
        // The chest buttons and the signal for a shared link both come here, so the check has to
        // stand in this method.
        if (HasPostedPromotionLinkBefore) return;

        // Flag and food belong together: the flag alone would cost the player his reward, the food
        // alone would let him collect it again.
        Till.Give(() =>
        {
            Preferences.Protected.SetBool(POSTED_PROMOTIONAL_LINK, true);
            food.AddSupply(DifficultyCurves.FREE_FOOD_REWARD, updateLabels: true);
        });
        ShowVisits();
    }

    protected override void OnStarted()
    {
        // Three cases: the reward is already used up and its display is hidden, the label shows
        // the amount, or there is no label and only a warning is logged.
        if (socialNetworkController.HasLoggedInBefore) HideLoginRewardUI();
        else if (loginRewardLabel.Alive() is { } label) label.text = Terms.Number(DifficultyCurves.LOGIN_FOOD_REWARD);
        else Debug.LogWarning("Login Reward Label is not assigned!");

        Hear(socialNetworkController.LoginSuccessful, IssueSocialLoginReward);
        Hear(socialNetworkController.LoginSuccessful, HideLoginRewardUI);
        Hear(socialNetworkController.PromotionalLinkPostSuccessful, AllocateLinkChestPrize);
        // The panels show the same constants that Visit and AllocateLinkChestPrize pay out, so the
        // promise and the reward change together.
        foreach (var panel in new[] { visitedSocialNetworkPanel, visitedPhotoPagePanel, visitedNewsPagePanel, visitedVideoPagePanel })
            panel.SetVisitReward(DifficultyCurves.VISIT_PAGE_FOOD_REWARD);
        chestPanel.SetVisitReward(DifficultyCurves.FREE_FOOD_REWARD);
        ShowVisits();
    }

    static bool Has(string key) => Preferences.Protected.GetBool(key);

    /// <summary>
    /// The reward is for opening the page, whatever the player does there. Later calls with the
    /// same key open the page and give nothing.
    /// </summary>
    void Visit(string page, string key)
    {
        Platform.OpenUrl(page);
        if (!Has(key))
            Till.Give(() =>
            {
                Preferences.Protected.SetBool(key, true);
                FoodRewarder.Instance.RewardFood(DifficultyCurves.VISIT_PAGE_FOOD_REWARD);
            });
        ShowVisits();
    }

    void OpenForChest(string page)
    {
        AllocateLinkChestPrize();
        Platform.OpenUrl(page);
    }

    /// <summary>
    /// Reads the saved flags rather than the last click, so the same method serves at the start and
    /// after each reward.
    /// </summary>
    void ShowVisits()
    {
        visitedSocialNetworkPanel.SetVisitedCheckbox(HasVisitedSocialNetwork);
        visitedPhotoPagePanel.SetVisitedCheckbox(HasVisitedPhotoPage);
        visitedNewsPagePanel.SetVisitedCheckbox(HasVisitedNewsPage);
        visitedVideoPagePanel.SetVisitedCheckbox(HasVisitedVideoPage);
        chestPanel.SetVisitedCheckbox(HasPostedPromotionLinkBefore);
    }

    /// <summary>Gives the reward only for the first login, which is saved after this event.</summary>
    void IssueSocialLoginReward()
    {
        // A later login raises the same signal, but finds HasLoggedInBefore true and gives no
        // food.
        if (!socialNetworkController.HasLoggedInBefore) FoodRewarder.Instance.RewardFood(DifficultyCurves.LOGIN_FOOD_REWARD);
    }

    void HideLoginRewardUI()
    {
        // The label may be missing, as OnStarted allows, but the sprite has to be assigned.
        loginRewardLabel.Alive()?.Object.ActiveSelf = false;
        loginRewardSprite.Object.ActiveSelf = false;
    }
}

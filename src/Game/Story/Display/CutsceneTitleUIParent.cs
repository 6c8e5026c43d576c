namespace PexloGames;

/// <summary>Pages of text over a cutscene, which the player turns. After the last page the picture turns black and the cutscene ends.</summary>
public sealed partial class CutsceneTitleUIParent : UIParent
{
    const string next = "Next page", begin = "Begin";
    const float secondsOfBlack = 1, secondsToLeave = 2;

    public Label? titleLabel;

    /// <summary>Only one page shows at a time.</summary>
    public List<SceneObject> pages = [];

    /// <summary>The text on the button for the next page.</summary>
    public Label? nextText;

    /// <summary>The button for the previous page. Hidden on the first one.</summary>
    public SceneObject? back;
    public SceneObject? textGroup;

    /// <summary>Covers the screen in black. Its fade calls <see cref="BlackFadeFinished"/>.</summary>
    public SceneObject? BlackOutGroup;

    int currentPage;
    bool finished, blackingOut;

    [ByName]
    public void NextPage()
    {
        if (finished) ShowBlackOut();
        else TurnTo(currentPage + 1);
    }

    [ByName]
    public void BackPage()
    {
        if (currentPage > 0) TurnTo(currentPage - 1);
    }

    public void ShowBlackOut()
    {
        textGroup.Alive()?.ActiveSelf = false;
        BlackOutGroup.Alive()?.ActiveSelf = true;
    }

    /// <summary>Called twice: when the screen is black, and when the black has faded again.</summary>
    [ByName]
    public void BlackFadeFinished()
    {
        if (blackingOut)
        {
            Objects.Destroy(Object);
            return;
        }
        blackingOut = true;
        CutsceneSkipper.Instance?.SkipButtonCallback();
        After(Wait.Seconds(secondsOfBlack), HideBlackOut);
    }

    public void HideBlackOut() => BlackOutGroup.Alive()?.Get<AlphaTweener>()?.PlayReverse();

    public override void HideChildren()
    {
        if (blackingOut) return; // the black layer stays until the cutscene has ended, and then this object is destroyed with it

        base.HideChildren();
        Objects.Destroy(Object, secondsToLeave);
    }

    /// <summary>Also sets up the buttons if there is only one page.</summary>
    protected override void OnStarted()
    {
        base.OnStarted();
        TurnTo(0);
        if (BlackOutGroup.Alive()?.Get<AlphaTweener>() is { } fading) fading.Finished.Add(BlackFadeFinished);
    }

    void TurnTo(int page)
    {
        if (page >= pages.Count) return;

        currentPage = page;
        finished = page == pages.Count - 1;
        for (int i = 0; i < pages.Count; i++) pages[i].ActiveSelf = i == page;
        back.Alive()?.ActiveSelf = page > 0;
        if (nextText.Alive() is { } caption) DynamicLocalizedUILabel.On(caption).SetTextFromTerm(finished ? begin : next);
    }
}

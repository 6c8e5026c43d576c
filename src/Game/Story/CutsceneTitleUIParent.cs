namespace PexloGames;

/// <summary>
/// Pages of a story that the player turns. After the last one the picture goes black, the cutscene ends behind it, and the black goes.
/// </summary>
public sealed class CutsceneTitleUIParent : UIParent
{
    const string next = "Next", begin = "Begin";
    const float secondsOfBlack = 1, secondsToLeave = 2;

    public Panel? titlePanel;
    public Label? titleLabel;

    /// <summary>One shows at a time.</summary>
    public List<SceneObject> pages = [];

    /// <summary>On the button that turns them.</summary>
    public Label? nextText;

    /// <summary>The button that turns them back. The first page has none.</summary>
    public SceneObject? back;
    public SceneObject? textGroup;

    /// <summary>Covers all. Its fading calls <see cref="BlackFadeFinished"/>.</summary>
    public SceneObject? BlackOutGroup;

    /// <summary>It stays at the starting position, whatever moves it.</summary>
    public bool moveOnStart;
    public Vector3 startingPosition;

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

    /// <summary>Once when all is black, and once when the black is gone.</summary>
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
        if (blackingOut) return; // the black stays over the end of the cutscene, and takes all with it when it goes

        base.HideChildren();
        Objects.Destroy(Object, secondsToLeave);
    }

    /// <summary>A single page is the last one too.</summary>
    protected override void OnStarted()
    {
        base.OnStarted();
        TurnTo(0);
        if (BlackOutGroup.Alive()?.Get<AlphaTweener>() is { } fading) fading.Finished.Add(BlackFadeFinished);
    }

    protected override void Tick()
    {
        if (moveOnStart) Object.LocalPosition = startingPosition;
    }

    void TurnTo(int page)
    {
        if (page >= pages.Count) return;

        (currentPage, finished) = (page, page == pages.Count - 1);
        for (int i = 0; i < pages.Count; i++) pages[i].ActiveSelf = i == page;
        back.Alive()?.ActiveSelf = page > 0;
        if (nextText.Alive() is { } caption) DynamicLocalizedUILabel.On(caption).SetTextFromTerm(finished ? begin : next);
    }
}

namespace PexloGames;

/// <summary>
/// A scene that the director beside it plays, seen by its own camera. One with text ends when the player has read its pages, any other
/// with its timeline; both end when they are skipped.
/// </summary>
public sealed class TimelineCutscene : Component
{
    /// <summary>Above all cameras of the game.</summary>
    const int CUSTOM_CUTSCENE_PRIORITY = 10000;

    public VirtualCamera virtualCamera = null!;
    public bool cutSceneWithText;

    /// <summary>Follows without a break, unless this one is skipped.</summary>
    public TimelineCutscene? sequel;

    /// <summary>The film was played to its end or skipped.</summary>
    public event Action? CutsceneFinished;

    Director? playableDirector => Object.Get<Director>();

    [ByName]
    public void PlayCutscene()
    {
        virtualCamera.priority = CUSTOM_CUTSCENE_PRIORITY;
        Object.ActiveSelf = true;
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Cutscene);
        LetPlay(false);
        if (playableDirector.Alive() is not { } director) return;

        if (!cutSceneWithText)
        {
            director.Stopped -= Finish;
            director.Stopped += Finish;
        }
        director.Play();
    }

    [ByName]
    public void SkipCutscene()
    {
        if (cutSceneWithText) End(null);
        else playableDirector.Alive()?.Stop();
    }

    /// <summary>Such a scene is left through its pages.</summary>
    protected override void OnStarted()
    {
        if (cutSceneWithText) CutsceneSkipper.Instance?.HideSkipButton();
    }

    protected override void OnDisabled()
    {
        if (playableDirector.Alive() is { } director) director.Stopped -= Finish;
    }

    /// <summary>Ends the film when its area is left in the middle of it.</summary>
    protected override void OnDestroyed()
    {
        if (!Object.ActiveSelf || App.IsQuitting) return;

        LetPlay(true);
        CutsceneSkipper.Instance?.HideSkipButton();
    }

    /// <summary>Nothing of the game's own lies over the picture, and nobody walks out of it.</summary>
    void LetPlay(bool plays)
    {
        if (plays) MainSceneUIManager.Instance?.EnableViewNavigationAndOverlayUI(this);
        else MainSceneUIManager.Instance?.DisableViewNavigationAndOverlayUI(this);
        GameManager.Instance?.joypawnInputController.Alive()?.ToggleInput(plays);
    }

    /// <summary>If the whole area goes, or the game, nobody has seen the end.</summary>
    void Finish(Director director)
    {
        director.Stopped -= Finish;
        if (IsAlive && !App.IsQuitting) End(director.Time >= director.Duration ? sequel : null);
    }

    void End(TimelineCutscene? next)
    {
        if (!Object.ActiveSelf) return;

        Object.ActiveSelf = false;
        if (next.Alive() is { } following)
        {
            CutsceneSkipper.Instance?.ShowForCutscene(following);
            following.PlayCutscene();
            MainSceneUIManager.Instance?.EnableViewNavigationAndOverlayUI(this);
        }
        else
        {
            MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
            LetPlay(true);
        }
        CutsceneFinished?.Invoke();
    }
}

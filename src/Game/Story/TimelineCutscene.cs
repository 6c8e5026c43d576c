namespace PexloGames;

/// <summary>
/// A film that the <see cref="Director"/> beside it plays, with a camera of its own. A film with pages of text ends after the last
/// page, others end with the timeline. Both can be skipped.
/// </summary>
public sealed class TimelineCutscene : Component, IClearsPicture
{
    /// <summary>Higher than the priority of all other cameras.</summary>
    const int CUSTOM_CUTSCENE_PRIORITY = 10000;

    public VirtualCamera virtualCamera = null!;
    public bool cutSceneWithText;

    /// <summary>True if the player's own dinosaur plays in it. In other films an actor does, or nobody.</summary>
    public bool showsOwnDino;

    /// <summary>Begins right after this one, unless this one is skipped.</summary>
    public TimelineCutscene? sequel;

    /// <summary>Raised when the film has ended or was skipped.</summary>
    public Signal CutsceneFinished { get; } = new();

    readonly Bystanders bystanders = new();

    Director? playableDirector => Object.Get<Director>();

    [ByName]
    public void PlayCutscene()
    {
        GameManager.Instance?.cutsceneSequenceManager.Alive()?.CutShort(); // or its end would return the view to the player during this one
        DialogueManager.Instance?.Postpone();
        virtualCamera.priority = CUSTOM_CUTSCENE_PRIORITY;
        Object.ActiveSelf = true;
        PlayerScreen.Instance?.ChangeView(ViewNames.Cutscene);
        LetPlay(false);
        if (playableDirector.Alive() is not { } director) return;

        if (!cutSceneWithText) Hear(director.Stopped, Finish);
        director.Play();
    }

    [ByName]
    public void SkipCutscene()
    {
        if (cutSceneWithText) End(null);
        else playableDirector.Alive()?.Stop();
    }

    /// <summary>A film with pages needs no button to skip it.</summary>
    protected override void OnStarted()
    {
        if (cutSceneWithText) CutsceneSkipper.Instance?.HideSkipButton();
    }

    /// <summary>The player's dinosaur may stand where the camera is to look from, and a large one reaches into the picture from far away.</summary>
    void IClearsPicture.ClearPicture(SceneObject _, bool isNewView)
    {
        const float room = 2;

        var eye = virtualCamera.Object.Position;
        var own = Game.CurrentOutOfHabitatDino.Alive()?.Object;
        if (own is not null && (!showsOwnDino || Footprint.Of(own).DistanceTo(eye) < room)) Dither.Hide(own, atOnce: true);
        bystanders.KeepFromLens(eye, own);
    }

    protected override void OnDisabled()
    {
        bystanders.End();
        Unhear(playableDirector.Alive()?.Stopped, Finish);
    }

    /// <summary>Ends the film if its area is unloaded.</summary>
    protected override void OnDestroyed()
    {
        if (!Object.ActiveSelf || App.IsQuitting) return;

        LetPlay(true);
        CutsceneSkipper.Instance?.HideSkipButton();
    }

    /// <summary>Hides the game's interface and stops the player during the film. Nobody else stands in the picture.</summary>
    void LetPlay(bool plays)
    {
        if (plays) NetPlayersManager.instance?.Show(HidingReason.Film);
        else NetPlayersManager.instance?.Hide(HidingReason.Film);
        if (plays) PlayerScreen.Instance?.EnableViewNavigationAndOverlayUI(this);
        else PlayerScreen.Instance?.DisableViewNavigationAndOverlayUI(this);
        GameManager.Instance?.joypawnInputController.Alive()?.ToggleInput(plays);
    }

    /// <summary>Does nothing if the area or the game is closing, because the player has not seen the end.</summary>
    void Finish(Director director)
    {
        Unhear(director.Stopped, Finish);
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
            PlayerScreen.Instance?.EnableViewNavigationAndOverlayUI(this);
        }
        else
        {
            PlayerScreen.Instance?.ChangeView(ViewNames.Follow);
            LetPlay(true);
        }
        CutsceneFinished.Raise();
    }
}

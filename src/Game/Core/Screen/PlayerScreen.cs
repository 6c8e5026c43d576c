namespace PexloGames;

/// <summary>
/// The player's screen, as the rules know it: they ask what he sees now, and ask for a view. Pages, popups and widgets stand behind it.
/// Where nobody looks at the game there is none, and the rules go on without it.
/// </summary>
[Order(Created = -60)]
public abstract partial class PlayerScreen : Component
{
    /// <summary>Shorter than the pause before the talk that follows a film.</summary>
    const double secondsToFindHimself = 0.9;

    static readonly PerGame<PlayerScreen?> instance = new(() => null);

    readonly Deliberate backInWorld = new(pause: 0.8, atMost: 2.5);
    double filmEnded = double.NegativeInfinity;

    /// <summary>Raised with the previous and the new view.</summary>
    public Signal<ViewNames?, ViewNames?> OnViewChanged { get; } = new();

    public static PlayerScreen? Instance => instance.Value.Alive();

    /// <summary>To remember it, or to look something up.</summary>
    [AskOwner("IsShowingView, IsPageOpen, IsPlayerActing, IsPlayerInWorld or IsPlayerFree")]
    public ViewNames? CurrentViewName { get; protected set; }
    public ViewNames? PreviousViewName { get; protected set; }

    /// <summary>True if a popup lies over the view.</summary>
    public abstract bool HasPopupWindowWaiting { get; }

    /// <summary>True if the view is a page of the menu, which has the player's whole attention.</summary>
    protected abstract bool IsShowingPage { get; }

    /// <summary>How the player moves in the current view.</summary>
    public abstract MoveMode? MoveMode { get; }

    /// <summary>The camera of the current view, and the one that shows the base from above.</summary>
    public abstract Camera? ViewCamera { get; }
    public abstract Camera? mainCamera { get; }

    /// <summary>True for this view, or the other one. A popup may lie over it.</summary>
    public static bool IsShowingView(ViewNames view, ViewNames? or = null) => Instance?.CurrentViewName is { } shown && (shown == view || shown == or);

    /// <summary>True while a page of the menu is open, such as the shop or the settings. A popup may lie over it.</summary>
    public static bool IsPageOpen => Instance is { IsShowingPage: true };

    /// <summary>True while the screen belongs to a film.</summary>
    public static bool IsFilmRunning => IsShowingView(ViewNames.Cutscene);

    /// <summary>True if a film would be seen: the player has nothing open that covers the world. Whoever talks to him goes on afterwards.</summary>
    public static bool CanShowFilm => IsWorldInSight || IsShowingView(ViewNames.Follow, ViewNames.Main) && DialogueManager.Instance is { IsOnTop: true };

    /// <summary>True for the moment in which the player finds himself again after a film. Nothing may cover it.</summary>
    public static bool IsFilmJustOver => Instance is { } screen && Time.RealSinceStart - screen.filmEnded < secondsToFindHimself;

    /// <summary>Seconds for which the player has had nothing but the world before him: no talk, no popup, no page, and no lesson that waits for his answer.</summary>
    public static double SecondsBackInWorld => Instance?.backInWorld.Age ?? double.PositiveInfinity;

    /// <summary>For each press: true if it is meant for the world, false if it still belongs to a talk, a lesson or a popup that has just closed.</summary>
    public static bool TakesPress() => Instance?.backInWorld.Takes() ?? true;

    /// <summary>True in the views in which the player moves his rider, or tames. A popup may lie over them. Who has minimised the game does nothing.</summary>
    public static bool IsPlayerActing => IsShowingView(ViewNames.Follow, ViewNames.Capture) && !App.IsPaused;

    /// <summary>True if no page, popup or film hides the world. It may also be seen from above.</summary>
    public static bool IsWorldInSight => Instance is null or { HasPopupWindowWaiting: false, CurrentViewName: ViewNames.Follow or ViewNames.Main };

    /// <summary>True while the player writes into a field. Letters are no commands then.</summary>
    public static bool IsTyping => Pointer.Selected?.Get<TextInput>() is not null;

    /// <summary>True if the player is in the world, sees it, and is not travelling. Conversations need this.</summary>
    public static bool IsPlayerInWorld =>
        Instance is { HasPopupWindowWaiting: false, CurrentViewName: ViewNames.Follow } && !App.IsPaused && !SceneLoader.loadingScene
            && LoadingScreenController.Instance is not { IsShowing: true };

    /// <summary>
    /// True if the player is in the world and nothing needs his attention, such as a conversation, a message or a fight. Check this
    /// before you open anything by itself.
    /// </summary>
    public static bool IsPlayerFree => IsPlayerInWorld && !DialogueManager.IsAnybodyTalking && Tell.IsSilent && Game.LocalRider is not { IsFighting: true };

    /// <summary>True for a model on a page, and false for whoever stands in the world.</summary>
    public static bool IsOnPage(SceneObject thing) => thing.GetAbove<Interface>() is not null;

    /// <summary>True if this view can't open now, and the player is told why.</summary>
    public abstract bool Refuses(ViewNames view);

    /// <summary>Changes the view, unless something that it needs is missing. If a popup is open, the new view appears when it closes.</summary>
    public abstract void ChangeView(ViewNames newViewName);

    /// <summary>
    /// Shows the base from above, with an object in the middle. Then the player returns to the view that he chose, as soon as he moves
    /// or the time is over. In a fight he would not see his enemy, and is told to wait.
    /// </summary>
    public abstract void ShowFromAbove(SceneObject thing, float seconds = float.PositiveInfinity);

    /// <summary>Ends what <see cref="ShowFromAbove"/> began.</summary>
    public abstract void StopShowing();

    /// <summary>Opens the page with this dinosaur. With null, the player finds one himself.</summary>
    public abstract void ShowDino(PlayerDino? dino);

    public abstract void ClearAllPopups();

    /// <summary>Stops input to the world and the player's character until the same caller enables it again.</summary>
    public abstract void DisableNavigation(object? by = null);

    /// <summary>True while a page, a popup or somebody's request stops him. It lets him go at its end.</summary>
    public abstract bool HoldsPlayer { get; }

    /// <summary>Takes the caller's own request back. Other callers, a page or a popup can still keep the world without input.</summary>
    public abstract void EnableNavigation(bool includingMainViewNav, object? by = null);

    /// <summary>Shows or hides the signs over objects in the world.</summary>
    public abstract void ShowUIOverlayAndText(bool show, object? by = null);

    public void DisableViewNavigationAndOverlayUI(object? by = null)
    {
        DisableNavigation(by);
        ShowUIOverlayAndText(false, by);
    }

    public void EnableViewNavigationAndOverlayUI(object? by = null)
    {
        EnableNavigation(true, by);
        ShowUIOverlayAndText(true, by);
    }

    protected override void OnCreated() => instance.Value = this;

    /// <summary>Has to be called every frame.</summary>
    protected void WatchPlayer()
    {
        if (!IsPlayerInWorld || TutorialManager.Instance is { WaitsForAnswer: true }) backInWorld.Begin();
    }

    protected void TellViewChanged()
    {
        if (IsFilmRunning) TimeScaleUtility.RunFor(this);
        else TimeScaleUtility.PauseAgain(after: this);
        if (PreviousViewName == ViewNames.Cutscene) filmEnded = Time.RealSinceStart;
        OnViewChanged.Raise(PreviousViewName, CurrentViewName);
    }
}

using System.Globalization;

namespace PexloGames;

/// <summary>
/// The loading screen. It covers every change of scenes and raises events when it covers the display and when it lets the player see
/// again. It also runs while the game is paused.
/// </summary>
public sealed partial class LoadingScreenController : Component
{
    const float areaFade = 0.33f, lobbyFade = 0.2f, secondsToBars = 0.33f;
    const float fadeOutSpeed = 1.33f, shareToLetSee = 0.75f; // a share of the whole fade-out

    static readonly PerGame<LoadingScreenController?> live = new(() => null);

    /// <summary>Covers the whole scene and contains everything else on the screen.</summary>
    public Panel fillPanel = null!;
    public Panel heroPanel = null!;
    public Widget heroImage = null!;
    public Widget logoImage = null!;
    public Widget policyLabel = null!;
    public Panel zoneTransitionPanel = null!;
    public Panel loadbarPanel = null!;
    public Sprite loadBarFill = null!;
    public Label developerLabel = null!;

    /// <summary>The symbol at the end of the progress bar.</summary>
    public Widget loadingWidget = null!;
    public Widget factShelf = null!;

    /// <summary>Fades in over the screen's own content before the whole screen fades out.</summary>
    public Widget contentCover = null!;
    public SceneObject? turntableRoot;

    /// <summary>Stops clicks from reaching what lies behind the screen.</summary>
    public WidgetCollider guard = null!;
    public NetProgressHandler netProgressHandler = null!;

    Action? loadScreenFadeIn, loadScreenFadeOut;
    bool isAnimating, isLeaving;
    Routine? leaving;

    public static LoadingScreenController? Instance => live.Value.Alive();

    /// <summary>Raised when a change of areas begins.</summary>
    public Signal OnZoneLoadScreenShow { get; } = new();
    public Signal OnFadeInStart { get; } = new();
    public Signal OnFadeOutComplete { get; } = new();

    /// <summary>True until the player can see the game again, or the pages for a new player.</summary>
    public bool IsShowing => guard.Enabled;

    /// <summary>True when nothing of the scene can be seen.</summary>
    public bool HasCovered => fillPanel.alpha >= 1;

    /// <summary>Shows the first screen of a run, without a fade.</summary>
    public void InitAsApplicationLoad()
    {
        Begin();
        zoneTransitionPanel.alpha = contentCover.alpha = 0;
        factShelf.alpha = fillPanel.alpha = heroPanel.alpha = logoImage.alpha = policyLabel.alpha = loadbarPanel.alpha = loadingWidget.alpha = 1;
        heroImage.Place();
        logoImage.Place();
        ShowProgress(0);
        netProgressHandler.EnableTrackingProgress();
    }

    /// <summary>Covers the display as for a change of areas, unless it is covered already.</summary>
    public void Cover()
    {
        if (!IsShowing || isLeaving) InitAsZoneLoad();
    }

    /// <summary>Covers the display for a change of areas. Callbacks that were added before run when it is covered.</summary>
    public void InitAsZoneLoad()
    {
        OnZoneLoadScreenShow.Raise();
        Enter(areaFade, factShelfAlpha: 1);
    }

    /// <summary>Covers the display on the way to the list of rooms.</summary>
    public void InitAsLobbyLoad() => Enter(lobbyFade, factShelfAlpha: 0);

    public void SetProgression(string stage, float progress, float maxProgress)
    {
        float share = Math.Clamp(progress / (maxProgress > 0 ? maxProgress : progress + 1), 0, 1);
        developerLabel.text = $"{stage} [{(share * 100).ToString("G7", CultureInfo.InvariantCulture)}%]";
        ShowProgress(share);
    }

    /// <summary>Adds an action that runs once, when the display is covered the next time.</summary>
    public void AddFadeInCallback(Action action) => loadScreenFadeIn += action;

    /// <summary>Adds an action that runs once, when the player can see again.</summary>
    public void AddFadeOutCallback(Action action) => loadScreenFadeOut += action;

    public void RemoveFadeOutCallback(Action action) => loadScreenFadeOut -= action;

    /// <summary>Uncovers the display. If it is still being covered, that ends first.</summary>
    public void FadeOut()
    {
        if (isLeaving) return;

        isLeaving = true;
        netProgressHandler.DisableTrackingProgress();
        leaving = Start(Leave());
    }

    /// <summary>Slides the first screen away and shows the account set-up.</summary>
    public void DoApplicationToAccountSetupTransition()
    {
        const float up = 1200;
        Play(Tweens.Sequence()
            .Insert(0, policyLabel.FadeTo(0, 1).With(Ease.InOutCirc))
            .Insert(0, loadbarPanel.FadeTo(0, 1).With(Ease.InOutCirc))
            .Insert(0, loadingWidget.FadeTo(0, 1).With(Ease.InOutCirc))
            .Insert(0, factShelf.FadeTo(0, 1).With(Ease.InOutCirc))
            .Insert(0.33f, heroImage.Object.MoveLocalYTo(up, 2).With(Ease.InExpo))
            .Insert(0.33f, logoImage.Object.MoveLocalYTo(up, 2).With(Ease.InExpo))
            .Insert(2, logoImage.FadeTo(0, 0.5f).With(Ease.InOutQuad))
            .Insert(2, heroPanel.FadeTo(0, 0.66f).With(Ease.InOutCirc))
            .Insert(2, fillPanel.FadeTo(0, 0.66f).With(Ease.InOutCirc))
            .DoAt(2, () => guard.Enabled = false));
    }

    public void FailedToConnectToInternet() { }

    protected override void OnCreated()
    {
        if (!live.Claim(this))
        {
            Objects.Destroy(Object);
            return;
        }
        Scenes.KeepOverLoads(Object);
    }

    protected override void OnStarted()
    {
        developerLabel.Object.ActiveSelf = Platform.IsDevelopment;
        Hear(netProgressHandler.OnConnectionProgressChanged, ShowConnection);
        Hear(netProgressHandler.OnCurrentConnectionStageChanged, ShowConnection);
    }

    protected override void Tick() => Pictures.IsHidden = HasCovered;

    protected override void OnDestroyed()
    {
        Tweens.Kill(Id);
        if (live.Value == this) Pictures.IsHidden = false;
    }

    /// <summary>Stops all animations of the screen, so that a new one can begin.</summary>
    void Begin()
    {
        Stop(leaving);
        Tweens.Kill(Id);
        isAnimating = isLeaving = false;
        guard.Enabled = true;
        ShowTurntable(false);
    }

    void Enter(float seconds, float factShelfAlpha)
    {
        Begin();
        isAnimating = true;
        zoneTransitionPanel.alpha = heroPanel.alpha = contentCover.alpha = loadingWidget.alpha = loadbarPanel.alpha = 0;
        factShelf.alpha = factShelfAlpha;
        developerLabel.text = "";
        ShowProgress(0);

        // Only the callbacks so far: one that is added during the fade belongs to the next time.
        var due = loadScreenFadeIn;
        Play(Tweens.Sequence()
            .Insert(0, fillPanel.FadeTo(1, seconds))
            .DoAt(seconds, () =>
            {
                loadScreenFadeIn -= due;
                due?.Invoke();
            })
            .Insert(seconds, zoneTransitionPanel.FadeTo(1, seconds))
            .Insert(secondsToBars, loadingWidget.FadeTo(1, seconds))
            .Insert(secondsToBars, loadbarPanel.FadeTo(1, seconds))
            .OnComplete(() => isAnimating = false));
        OnFadeInStart.Raise();
        netProgressHandler.EnableTrackingProgress();
    }

    IEnumerator<Wait> Leave()
    {
        while (isAnimating) yield return Wait.NextFrame;

        var away = Tweens.Sequence()
            .DoAt(0.1f, () => ShowTurntable(false))
            .Insert(0, policyLabel.FadeTo(0, 0.5f))
            .Insert(0, loadbarPanel.FadeTo(0, 0.5f))
            .Insert(0, loadingWidget.FadeTo(0, 0.5f))
            .Insert(0.5f, factShelf.FadeTo(0, 1).With(Ease.InOutCirc))
            .Insert(0.5f, zoneTransitionPanel.FadeTo(0, 1).With(Ease.InOutCirc))
            .Insert(0.5f, heroPanel.FadeTo(0, 1).With(Ease.InOutCirc))
            .Insert(1.5f, contentCover.FadeTo(1, 1).With(Ease.InOutCirc))
            .Insert(2, fillPanel.FadeTo(0, 0.66f).With(Ease.InOutCirc));
        Play(away.DoAt(shareToLetSee * away.Duration, LetSee).AtSpeed(fadeOutSpeed).OnComplete(() =>
        {
            isLeaving = false;
            OnFadeOutComplete.Raise();
        }));
    }

    void LetSee()
    {
        guard.Enabled = false;
        var due = loadScreenFadeOut;
        loadScreenFadeOut = null;
        due?.Invoke();
    }

    void ShowConnection(float progress) => ShowConnection(netProgressHandler.CurrentStage);

    void ShowConnection(NetConnectionStages stage)
    {
        if (TransDDOL.Instance is not { StaysHere: true }) SetProgression($"Network stage: {stage}", netProgressHandler.ConnectionProgress, 1);
    }

    void ShowProgress(float share)
    {
        loadBarFill.fillAmount = share;
        loadingWidget.x = loadBarFill.x + (share - 0.5f) * loadBarFill.Size.X; // and stays there if the window gets another size
    }

    void ShowTurntable(bool isOn)
    {
        if (turntableRoot.Alive() is { } root) root.ActiveSelf = isOn;
    }

    void Play(Sequence sequence) => sequence.As(Id);
}

namespace PexloGames;

/// <summary>Waits until the player opens a page. Wherever he is, it points at the button that leads there.</summary>
public sealed class GoToViewStep : TutorialUIStepScriptable
{
    /// <summary>Seconds until the buttons of a new page have stopped moving.</summary>
    public const float REFRESH_INDICATOR_TARGET_DELAY = 1;

    public ViewNames viewToGoTo = ViewNames.Follow;

    Routine? refresh;

    /// <summary>False until the buttons have come back after a popup. The text would jump from one to the next.</summary>
    bool hasSettled;

    /// <summary>The button that opens the page. If it is not visible: the quest that opens it, the button of the menu, or the one that goes back.</summary>
    public override SceneObject? IndicatorTarget
    {
        get
        {
            if (WaitsForButton) return null;

            var ways = Ways;
            var way = ButtonOfPage.Alive()
                      ?? (IsMainOrFollow(Ui.Alive()?.CurrentViewName) && DoesQuestOpenPage ? Objects.First<QuestDisplayPopout>()?.goButton.Object : null)
                      ?? Array.FindLast(ways, static way => IsMainOrFollow(Ui.Alive()?.CurrentViewName)
                          && Ui.Alive()?.GetView(way.viewToShow) is MenuView)?.Object
                      ?? Array.FindLast(ways, static way => way.showPreviousView || IsMainOrFollow(way.viewToShow))?.Object;
            return way.Alive()?.GetBelow<Sprite>()?.Object ?? way;
        }
    }

    /// <summary>On menu pages the marker is enough, and a text would cover buttons.</summary>
    public override string LabelText => PlayerScreen.IsPageOpen || WaitsForButton ? "" : base.LabelText;

    static GoToViewButton[] Ways => [.. Objects.All<GoToViewButton>().ToArray().Where(static way => IsSeen(way.Object))];

    SceneObject? ButtonOfPage => Array.Find(Ways, way => way.viewToShow == viewToGoTo && !way.showPreviousView)?.Object
                                 ?? Objects.All<LeftNavButton>().ToArray().FirstOrDefault(way => way.viewToShow == viewToGoTo && IsSeen(way.Object))?.Object;

    bool WaitsForButton => !hasSettled && IsMainOrFollow(Ui.Alive()?.CurrentViewName) && ButtonOfPage.Alive() is null;

    static MainSceneUIManager? Ui => MainSceneUIManager.Instance;
    bool IsThere => Matches(Ui.Alive()?.CurrentViewName);

    public override void StartStep()
    {
        base.StartStep();
        hasSettled = false;
        if (IsThere)
        {
            RaiseStepFinished();
            return;
        }
        UnsubscribeEvents();
        if (Ui.Alive() is not { } ui) return;

        Hear(ui.OnViewChanged, OnViewChanged);
        Hear(ui.PopupWindowShown, OnPopupShown);
        Hear(ui.PopupWindowHidden, OnPopupHidden);
        RefreshSoon();
    }

    public override void UnsubscribeEvents()
    {
        TutorialManager.Instance?.Stop(refresh);
        if (Ui.Alive() is not { } ui) return;

        Unhear(ui.OnViewChanged, OnViewChanged);
        Unhear(ui.PopupWindowShown, OnPopupShown);
        Unhear(ui.PopupWindowHidden, OnPopupHidden);
    }

    static bool DoesQuestOpenPage =>
        OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentUncompletedQuests() is [{ GoToActionDrawsPath: false }, ..];

    static bool IsSeen(SceneObject button) => button.Scale.LengthSquared() > 0;

    static bool IsMainOrFollow(ViewNames? view) => view is ViewNames.Main or ViewNames.Follow;

    bool Matches(ViewNames? view) => view == viewToGoTo || IsMainOrFollow(view) && IsMainOrFollow(viewToGoTo);

    void OnViewChanged(ViewNames? previous, ViewNames? shown)
    {
        if (!NetworkRoomInfo.IsStoryRoom) return;

        if (Matches(shown)) Finish();
        else if (TutorialManager.Instance?.HideTutorialUIForThisView(shown) != true) RefreshSoon();
    }

    void OnPopupShown(PopupWindow popup) => hasSettled = false;

    void OnPopupHidden(PopupWindow popup)
    {
        if (NetworkRoomInfo.IsStoryRoom) RefreshSoon();
    }

    void RefreshSoon()
    {
        if (TutorialManager.Instance is not { } manager) return;

        manager.Stop(refresh);
        refresh = manager.After(Wait.RealSeconds(REFRESH_INDICATOR_TARGET_DELAY), UpdateUI);
    }

    void UpdateUI()
    {
        hasSettled = true;
        if (!NetworkRoomInfo.IsStoryRoom) return;

        if (IsThere) Finish();
        else TutorialManager.Instance?.ShowUIForStep(this);
    }

    void Finish()
    {
        UnsubscribeEvents();
        RaiseStepFinished();
    }
}

namespace PexloGames;

public sealed partial class UIFramework
{
    const float showInfoSeconds = 5, hideInfoFadeSeconds = 1, enterInfoSeconds = 0.25f, dialogGoesAfter = 0.1f, towardViewer = 1000;

    /// <summary>Dialogs for <see cref="SpawnDialogPopup"/>.</summary>
    public Template systemConfirmPopup = null!, feedbackSystemAlertPopup = null!, sellDinoPopup = null!, moveDinoPopup = null!, craftItemPopup = null!;

    /// <summary>A short message.</summary>
    public Template SystemInfoDialog = null!;

    /// <summary>Where a message enters, and where it stays.</summary>
    public SceneObject showInfoSpawn = null!, showInfoAnchor = null!;

    SceneObject? currentSystemInfo;

    /// <summary>Sees the widgets. The loading screen has an interface of its own.</summary>
    public Camera? uiCamera => (uiRoot.Alive()?.GetAbove<Interface>() ?? Interface.Main)?.Camera.Alive();

    /// <summary>The dialog that was opened last, while it exists.</summary>
    public SystemDialogPopup? currentlySpawnedSystemDialogue { get => field.Alive(); private set; }

    public bool IsShowingInfo => currentSystemInfo.Alive() is not null;

    /// <summary>A short message that leaves by itself. While one shows, others are dropped.</summary>
    public void ShowInfo(string textValue) => OpenInfo()?.SetTextFromTerm(textValue);

    /// <summary>For who has begun to do something else: it would only be in his way.</summary>
    public void EndInfo()
    {
        if (currentSystemInfo.Alive() is { } info) Objects.Destroy(info);
    }

    /// <summary>
    /// News that nobody could read elsewhere: they wait until the message that shows has gone, an area is loaded and the film is over.
    /// What has become old meanwhile is not said any more.
    /// </summary>
    public void ShowNews(string textValue, Func<bool>? isStillNew = null)
    {
        if (MustNewsWait) After(Wait.Until(() => !MustNewsWait), () => ShowNews(textValue, isStillNew));
        else if (isStillNew?.Invoke() != false) ShowInfo(textValue);
    }

    bool MustNewsWait => IsShowingInfo || LoadingScreenController.Instance is { IsShowing: true } || MainSceneUIManager.Instance is { CurrentViewName: ViewNames.Cutscene };

    public void ShowInfo(string paramName, string paramValue, string infoTerm) => ShowInfo([new TermParameter { name = paramName, value = paramValue }], infoTerm);

    public void ShowInfo(IReadOnlyList<TermParameter> paramValues, string infoTerm)
    {
        if (OpenInfo() is not { } label) return;

        label.SetTextFromTerm(infoTerm);
        label.SetTextFromTerm(paramValues, infoTerm);
    }

    /// <summary>Opens a dialog. The caller then gives it its texts and answers.</summary>
    public SystemDialogPopup? SpawnDialogPopup(Template popup)
    {
        var copy = Interface.AddChild(uiRoot, popup);
        if (copy.GetBelow<SystemDialogPopup>(alsoInactive: true) is not { } dialog)
        {
            Debug.LogError($"{popup} is no dialog", this);
            Objects.Destroy(copy);
            return null;
        }
        if (dialog.Object != copy)
        {
            dialog.Object.SetParent(uiRoot);
            Objects.Destroy(copy);
        }
        dialog.Object.LocalPosition -= new Vector3(0, 0, towardViewer);
        dialog.Show();
        return currentlySpawnedSystemDialogue = dialog;
    }

    /// <summary>It cannot be touched for a while; its look stays.</summary>
    public void DisableButtonForSeconds(Button button, float disableTime)
    {
        if (button.Object.Get<WidgetCollider>() is not { } collider) return;

        collider.Enabled = false;
        After(Wait.RealSeconds(disableTime), () =>
        {
            if (collider.IsAlive) collider.Enabled = true;
        });
    }

    DynamicLocalizedUILabel? OpenInfo()
    {
        if (IsShowingInfo) return null;

        var info = Interface.AddChild(uiRoot, SystemInfoDialog);
        if (info.GetBelow<Label>() is not { } words)
        {
            Debug.LogError($"{SystemInfoDialog} has no label for its message", this);
            Objects.Destroy(info);
            return null;
        }
        currentSystemInfo = info;
        info.Position = showInfoSpawn.Position;
        info.MoveTo(showInfoAnchor.Position, enterInfoSeconds).InRealTime();
        After(Wait.RealSeconds(showInfoSeconds), () => FadeInfo(info));
        return DynamicLocalizedUILabel.On(words);
    }

    static void FadeInfo(SceneObject info)
    {
        if (info.Alive()?.Get<Widget>() is { } widget) widget.FadeTo(0, hideInfoFadeSeconds).With(Ease.InOutSine).InRealTime().OnComplete(() => Objects.Destroy(info));
        else Objects.Destroy(info);
    }
}

namespace PexloGames;

public sealed partial class UIFramework
{
    const float showInfoSeconds = 5, hideInfoFadeSeconds = 1, enterInfoSeconds = 0.25f, dialogSecondsToLeave = 0.1f, dialogDepth = 1000;

    /// <summary>The dialogs for <see cref="SpawnDialogPopup"/>.</summary>
    public Template systemConfirmPopup = null!, feedbackSystemAlertPopup = null!, sellDinoPopup = null!, moveDinoPopup = null!, craftItemPopup = null!;

    /// <summary>The template of short messages.</summary>
    public Template SystemInfoDialog = null!;

    /// <summary>Where a message appears and where it moves to.</summary>
    public SceneObject showInfoSpawn = null!, showInfoAnchor = null!;

    SceneObject? currentSystemInfo;

    /// <summary>The camera of the interface. The loading screen has another one.</summary>
    public Camera? uiCamera => (uiRoot.Alive()?.GetAbove<Interface>() ?? Interface.Main)?.Camera.Alive();

    /// <summary>The dialog that was opened last, or null when it is destroyed.</summary>
    public SystemDialogPopup? currentlySpawnedSystemDialogue { get => field.Alive(); private set; }

    public bool IsShowingInfo => currentSystemInfo.Alive() is not null;

    /// <summary>
    /// Shows a short message, which disappears by itself, and earlier if the player has done what it asks for. It is ignored while
    /// another one is visible.
    /// </summary>
    public void ShowInfo(string textValue, Func<bool>? isDone = null)
    {
        if (OpenInfo() is not { } label) return;

        label.SetTextFromTerm(textValue);
        var info = currentSystemInfo!;
        if (isDone is not null) After(Wait.Until(() => !info.IsAlive || isDone()), () => Objects.Destroy(info.Alive()));
    }

    /// <summary>Removes the message, for example when the player has begun something else.</summary>
    public void EndInfo()
    {
        if (currentSystemInfo.Alive() is { } info) Objects.Destroy(info);
    }

    /// <summary>
    /// Shows a message that the player must not miss. It waits until no other message, journey or film is in the way. If isStillNew
    /// returns false by then, it is dropped.
    /// </summary>
    public void ShowNews(string textValue, Func<bool>? isStillNew = null)
    {
        if (MustNewsWait) After(Wait.Until(() => !MustNewsWait), () => ShowNews(textValue, isStillNew));
        else if (isStillNew?.Invoke() != false) ShowInfo(textValue);
    }

    bool MustNewsWait =>
        IsShowingInfo || LoadingScreenController.Instance is { IsShowing: true } || MainSceneUIManager.Instance is { CurrentViewName: ViewNames.Cutscene };

    public void ShowInfo(string paramName, string paramValue, string infoTerm) =>
        ShowInfo([new TermParameter { name = paramName, value = paramValue }], infoTerm);

    public void ShowInfo(IReadOnlyList<TermParameter> paramValues, string infoTerm)
    {
        if (OpenInfo() is not { } label) return;

        label.SetTextFromTerm(infoTerm);
        label.SetTextFromTerm(paramValues, infoTerm);
    }

    /// <summary>Opens a dialog. The caller sets its texts and answers.</summary>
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
        dialog.Object.LocalPosition -= new Vector3(0, 0, dialogDepth);
        dialog.Show();
        return currentlySpawnedSystemDialogue = dialog;
    }

    /// <summary>Makes the button ignore clicks for a while without changing its look.</summary>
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
        if (info.Alive()?.Get<Widget>() is { } widget)
            widget.FadeTo(0, hideInfoFadeSeconds).With(Ease.InOutSine).InRealTime().OnComplete(() => Objects.Destroy(info));
        else Objects.Destroy(info);
    }
}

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

    /// <summary>Where messages are while the player tames, because the sign over the animal is where the others are.</summary>
    public SceneObject? infoPlaceWhileTaming;

    /// <summary>Seconds after which everybody has read a message. News that was covered earlier is told again.</summary>
    const float secondsToRead = 2.5f;

    SceneObject? currentSystemInfo;
    string shownWords = "";
    Action? tellAgain;
    double shownSince;

    /// <summary>The camera of the interface. The loading screen has another one.</summary>
    public Camera? uiCamera => (uiRoot.Alive()?.GetAbove<Interface>() ?? Interface.Main)?.Camera.Alive();

    /// <summary>The dialog that was opened last, or null when it is destroyed.</summary>
    public SystemDialogPopup? currentlySpawnedSystemDialogue { get => field.Alive(); private set; }

    /// <summary>The short message that the player sees now.</summary>
    public SceneObject? CurrentInfo => currentSystemInfo.Alive();
    public bool IsShowingInfo => CurrentInfo is not null;

    SceneObject InfoPlace =>
        PlayerScreen.Instance is { HasPopupWindowWaiting: false } && PlayerScreen.IsShowingView(ViewNames.Capture) && infoPlaceWhileTaming.Alive() is { } low ? low : showInfoAnchor;

    /// <summary>How often the player was told something. It also counts what he was just reading, and is not shown anew.</summary>
    public int TimesTold { get; private set; }

    /// <summary>
    /// Answers what the player has just done, in place of an older message. The answer disappears by itself, and earlier if it is not true any
    /// more. What merely informs him is news, and waits: <see cref="ShowNews"/>.
    /// </summary>
    public void ShowInfo(string textValue, Func<bool>? isDone = null)
    {
        TimesTold++;
        if (TutorialManager.Instance?.Says(textValue) == true) return;
        if (OpenInfo(textValue) is not { } label) return;

        label.Say(textValue);
        var info = currentSystemInfo!;
        if (isDone is not null) After(Wait.Until(() => !info.IsAlive || isDone()), () => Objects.Destroy(info.Alive()));
    }

    /// <summary>Removes the message, for example when the player has begun something else.</summary>
    public void EndInfo()
    {
        tellAgain = null;
        if (currentSystemInfo.Alive() is { } info) Objects.Destroy(info);
    }

    /// <summary>
    /// Shows a message that the player has not asked for. It waits until no other message, journey, film, talk, taming or map is in the way. As soon as
    /// isStillNew returns false it is dropped, or disappears.
    /// </summary>
    public void ShowNews(string textValue, Func<bool>? isStillNew = null)
    {
        if (MustNewsWait) this.SayInTurn(Importance.News, () => !MustNewsWait, () => ShowNews(textValue, isStillNew), isStillNew);
        else if (isStillNew?.Invoke() != false)
        {
            ShowInfo(textValue, isStillNew is null ? null : () => !isStillNew());
            tellAgain = () => ShowNews(textValue, isStillNew);
            if (CurrentInfo is { } info) After(Wait.Until(() => !info.IsAlive || IsInTalk || IsScreenCovered), () => MakeWay(info));
        }
    }

    bool MustNewsWait =>
        IsShowingInfo || IsScreenCovered || PlayerScreen.IsShowingView(ViewNames.Cutscene, ViewNames.Capture) || IsInTalk || MapUpdater.IsOpen;

    static bool IsScreenCovered => LoadingScreenController.Instance is { IsShowing: true };
    static bool IsInTalk => DialogueManager.Instance is { IsRunning: true };

    public void ShowInfo(string paramName, string paramValue, string infoTerm) =>
        ShowInfo([new TermParameter { name = paramName, value = paramValue }], infoTerm);

    public void ShowInfo(IReadOnlyList<TermParameter> paramValues, string infoTerm)
    {
        TimesTold++;
        if (OpenInfo($"{infoTerm}: {string.Join(", ", paramValues.Select(static parameter => parameter.value))}") is not { } label) return;

        label.SetTextFromTerm(infoTerm);
        label.SetTextFromTerm(paramValues, infoTerm);
    }

    public SystemDialogPopup? Ask(string header, string body, Action accepted)
    {
        if (SpawnDialogPopup(systemConfirmPopup) is not { } dialog) return null;

        dialog.SetHeaderTerm(header);
        dialog.SetBodyTerm(body);
        dialog.AddAcceptCallback(() =>
        {
            dialog.Hide();
            accepted();
        });
        dialog.AddDeclineCallback(dialog.Hide);
        return dialog;
    }

    Component? IMessageBoard.Ask(string header, string body, Action accepted) => Ask(header, body, accepted);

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

    /// <summary>Returns null if the same words have just appeared. Older ones come anew, because they are about to go.</summary>
    DynamicLocalizedUILabel? OpenInfo(string said)
    {
        bool isUnread = IsShowingInfo && Time.RealSinceStart - shownSince < secondsToRead;
        if (isUnread && said == shownWords) return null;

        Log.Info($"The player is told: {Terms.Say(said)}");
        var covered = isUnread ? tellAgain : null;
        EndInfo();
        var info = Interface.AddChild(uiRoot, SystemInfoDialog);
        if (info.GetBelow<Label>() is not { } words)
        {
            Debug.LogError($"{SystemInfoDialog} has no label for its message", this);
            Objects.Destroy(info);
            return null;
        }
        currentSystemInfo = info;
        shownWords = said;
        shownSince = Time.RealSinceStart;
        covered?.Invoke();
        info.Position = InfoPlace == showInfoAnchor ? showInfoSpawn.Position : InfoPlace.Position;
        info.MoveTo(InfoPlace.Position, enterInfoSeconds);
        After(Wait.RealSeconds(showInfoSeconds), () => FadeInfo(info));
        if (!PlayerScreen.IsFilmRunning) After(Wait.Until(() => !info.IsAlive || PlayerScreen.IsFilmRunning), () => MakeWay(info));
        return DynamicLocalizedUILabel.On(words);
    }

    /// <summary>The window has moved the place of messages.</summary>
    void PutInfoInPlace()
    {
        if (CurrentInfo is not { } info) return;

        Tweens.KillOf(info);
        info.Position = InfoPlace.Position;
    }

    /// <summary>Removes the message, because something else lies there now.</summary>
    public void MakeWay()
    {
        if (CurrentInfo is { } info) MakeWay(info);
    }

    /// <summary>News that nobody could read yet comes again after the film, the talk, the journey or the look at the map.</summary>
    void MakeWay(SceneObject info)
    {
        if (info != CurrentInfo) return;

        var unread = Time.RealSinceStart - shownSince < secondsToRead ? tellAgain : null;
        EndInfo();
        unread?.Invoke();
    }

    static void FadeInfo(SceneObject info)
    {
        if (info.Alive()?.Get<Widget>() is { } widget)
            widget.FadeTo(0, hideInfoFadeSeconds).With(Ease.InOutSine).OnComplete(() => Objects.Destroy(info));
        else Objects.Destroy(info);
    }
}

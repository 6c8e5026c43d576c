namespace PexloGames;

/// <summary>The banner that announces the next objective. It waits until the talk about it is over.</summary>
public sealed class QuestNotifier : UIParent
{
    const float NOTIFY_DELAY = 1, HIDE_NOTIFICATION_DELAY = 4.5f, secondsToModel = 2, secondsToSeeWhatWasDone = 2, secondsToReadWhatGrew = 5;

    public Label questDescLabel = null!;
    public AudioClip? questAchievedSound;

    ProgressQuestModel? progressQuestModel;
    bool questNotificationDisabled, questNotificationPending, playingQuestAchieved;
    string questDescToShow = "";

    /// <summary>Not in a match, which has nothing to do with the story, nor behind the loading screen.</summary>
    static bool CanBeSeen => StoryPlay.GoesOn && PlayerScreen.IsWorldInSight && LoadingScreenController.Instance is not { IsShowing: true };

    static bool IsListCovered => PlayerScreen.IsShowingView(ViewNames.Crafting, ViewNames.DinoIndex);
    static ProgressQuestModel? Story => OversightModel.Instance?.StoryQuestController.QuestsModel;

    public void SetDisableQuestNotification(bool disable) => questNotificationDisabled = disable;

    public void QueueNewQuestNotification()
    {
        if ((progressQuestModel ?? Story)?.GetCurrentUncompletedQuests() is not [var next, ..]) return;

        questDescToShow = next.Title;
        questNotificationPending = true;
    }

    public void ShowNotificationIfPending()
    {
        if (!questNotificationPending) return;

        questNotificationPending = false;
        this.SayInTurn(Importance.News, static () => CanBeSeen, () => Start(Announce()), after: NOTIFY_DELAY);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Hear(DialogueManager.Instance?.OnConversationFinished, OnConversationFinished);
        After(Wait.Seconds(secondsToModel), FollowModel);
    }

    void FollowModel()
    {
        progressQuestModel = Story;
        if (progressQuestModel is { } model)
        {
            Hear(model.OnNewQuests, OnNewQuests);
            Hear(model.OnQuestCompleted, TellNext);
        }
        else
            Debug.LogError("Progress quest model is null, likely cause is that the quest controllers have not been initialised. "
                + "Check the GameManager's Start method for InitializeQuestControllers");
    }

    void OnNewQuests(object? sender, EventArgs args)
    {
        if (!questNotificationDisabled) QueueNewQuestNotification();
    }

    /// <summary>Announces the next objective while a menu page hides the list of objectives, for example while crafting.</summary>
    void TellNext(object? sender, QuestEventArgs done)
    {
        if (done.quest.Page is { } page && IsOn(page))
            Start(LeavePage(page, new(), done.quest is CharLevelQuest ? secondsToReadWhatGrew : secondsToSeeWhatWasDone));
        if (progressQuestModel is not { PresentQuest: { } next } model) return;

        if (IsListCovered)
            Tell.News(Terms.Say("Done! Next: {QUEST}", ("QUEST", Terms.Say(next.Title))),
                () => IsListCovered && model.PresentQuest == next && !model.IsDone(next));
        else if (!questNotificationDisabled && model.GetCurrentQuestGroup()?.QuestObjectives.Contains(done.quest) == true)
        {
            questNotificationPending = !playingQuestAchieved;
            if (playingQuestAchieved) WriteNext();
            else ShowNotificationIfPending();
        }
    }

    static bool IsOn(ViewNames page) => MainSceneUIManager.Instance is { CurrentPopup: null } && PlayerScreen.IsShowingView(page);

    /// <summary>
    /// Closes the page if the story needs nothing else from it, unless the player goes on with something else there. Who goes on feeding is
    /// given more time.
    /// </summary>
    IEnumerator<Wait> LeavePage(ViewNames page, PageUse use, float seconds)
    {
        int food = SupplyContainer.Instance.Meat.Amount;
        bool goesOn = false;
        yield return Wait.NextFrame; // the press that has done it is over
        for (float waited = 0; waited < seconds; waited += Delta)
        {
            goesOn |= use.GoesOn;
            if (food != SupplyContainer.Instance.Meat.Amount)
            {
                food = SupplyContainer.Instance.Meat.Amount;
                waited = 0;
                goesOn = false;
            }
            yield return Wait.NextFrame;
        }
        bool isNeeded = Story?.GetCurrentUncompletedQuests().Any(next => next.Page == page && next.Waiting.Alive() is null) == true;
        if (IsOn(page) && !goesOn && !isNeeded) MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
    }

    void OnConversationFinished(object? sender, ConversationArgs talk) => ShowNotificationIfPending();

    IEnumerator<Wait> Announce()
    {
        if (playingQuestAchieved) yield break;

        playingQuestAchieved = true;
        SoundManager.Instance?.PlayOnce(questAchievedSound, 1);
        WriteNext();
        Show();
        for (float shown = 0; shown < HIDE_NOTIFICATION_DELAY && CanBeSeen; shown += Delta) yield return Wait.NextFrame;

        playingQuestAchieved = false;
        Hide();
    }

    /// <summary>The objective may have changed since the banner was requested.</summary>
    void WriteNext()
    {
        if (Story?.PresentQuest is { } next) questDescToShow = next.Title;
        DynamicLocalizedUILabel.On(questDescLabel).SetTextFromTerm(questDescToShow);
    }
}

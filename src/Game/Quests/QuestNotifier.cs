/*
 * Queues the name of the first uncompleted objective when a new group opens, and shows it as a
 * banner after a conversation ends. OnNewQuests only marks it as pending; OnConversationFinished
 * releases it, and ShowNotification starts the timer that leads to EndNotification. The model's
 * signal is heard only once FollowModel has run, some time after the start.
 */
namespace PexloGames;

/// <summary>The banner that announces what to do next, once everybody has finished talking.</summary>
public sealed class QuestNotifier : UIParent
{
    const float NOTIFY_DELAY = 1, HIDE_NOTIFICATION_DELAY = 4.5f, secondsToModel = 2;

    public Label questDescLabel = null!;
    public AudioClip? questAchievedSound;

    ProgressQuestModel? progressQuestModel;
    bool questNotificationDisabled, questNotificationPending, playingQuestAchieved;
    string questDescToShow = "";

    static ProgressQuestModel? Story => OversightModel.Instance?.StoryQuestController.QuestsModel;

    /// <summary>
    /// Stops only the queueing for new groups: a banner that is already pending still appears.
    /// </summary>
    public void SetDisableQuestNotification(bool disable) => questNotificationDisabled = disable;

    public void QueueNewQuestNotification()
    {
        // Before FollowModel has run, the model is looked up here. If no objective is open, an
        // earlier pending name stays.
        if ((progressQuestModel ?? Story)?.GetCurrentUncompletedQuests() is not [var next, ..]) return;

        questDescToShow = next.AssetName;
        questNotificationPending = true;
    }

    public void ShowNotificationIfPending()
    {
        if (!questNotificationPending) return;

        // Cleared before the delay, so that another conversation ending meanwhile does not
        // schedule the banner twice.
        questNotificationPending = false;
        this.PerformActionAfterDelay(ShowNotification, NOTIFY_DELAY);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        DialogueManager.Instance?.OnConversationFinished += OnConversationFinished;
        this.PerformActionAfterDelay(FollowModel, secondsToModel);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        DialogueManager.Instance?.OnConversationFinished -= OnConversationFinished;
        progressQuestModel?.OnNewQuests -= OnNewQuests;
    }

    void FollowModel()
    {
        progressQuestModel = Story;
        if (progressQuestModel is { } model) model.OnNewQuests += OnNewQuests;
        else Debug.LogError("Progress quest model is null, likely cause is that the quest controllers have not been initialised. Check the GameManager's Start method for InitializeQuestControllers");
    }

    void OnNewQuests(object? sender, EventArgs args)
    {
        if (!questNotificationDisabled) QueueNewQuestNotification();
    }

    void OnConversationFinished(object? sender, ConversationArgs talk) => ShowNotificationIfPending();

    void ShowNotification()
    {
        // A request during a showing is dropped, so the running timer can't hide a later banner
        // too early.
        if (playingQuestAchieved) return;

        playingQuestAchieved = true;
        SoundManager.Instance?.PlayOnce(questAchievedSound, 1);
        DynamicLocalizedUILabel.On(questDescLabel).SetTextFromTerm(questDescToShow);
        Show();
        this.PerformActionAfterRealtimeDelay(EndNotification, HIDE_NOTIFICATION_DELAY);
    }

    void EndNotification()
    {
        playingQuestAchieved = false;
        Hide();
    }
}

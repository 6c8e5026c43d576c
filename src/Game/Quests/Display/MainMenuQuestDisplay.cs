/*
 * Keeps the popout in step with the quest model of the story. Once the model is initialised,
 * FollowModel subscribes to its events; these, scene changes and ShowChildren all lead to
 * SetDisplay. Tick catches changes of the present quest or its title between events and runs
 * ShowWait for the countdown. The fields remember what was displayed last, so that Tick rewrites
 * only what has changed.
 */
namespace PexloGames;

/// <summary>Shows the current objective on the play screen during the story.</summary>
public sealed class MainMenuQuestDisplay : UIParent
{
    public QuestDisplayPopout popout = null!;
    public AudioClip? doneSound;

    /// <summary>A running timer that an objective waits for, with its name and the time left.</summary>
    public SceneObject? wait;
    public Label? waitName, waitTime;

    QuestObjective? shown, waitsFor;
    string? shownTitle;
    int shownSeconds;

    static ProgressQuestController? Story => OversightModel.Instance?.StoryQuestController.Alive();

    public override void ShowChildren()
    {
        base.ShowChildren();
        SetDisplay();
    }

    public override void HideChildren()
    {
        var framework = UIFramework.Instance;
        framework.Alive()?.StartHide();
        popout.Hide();
        base.HideChildren();
        framework.Alive()?.EndHide();
    }

    protected override void OnCreated()
    {
        Hear(Story?.OnInitialised, FollowModel);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnNewScene);
    }

    protected override void Tick()
    {
        // Nothing is checked while the popout is hidden, so only the other callers of SetDisplay
        // can bring it back.
        if (!Showing || !popout.Showing || Story?.QuestsModel is not { } model) return;

        if (model.PresentQuest is { } present && (present != shown || present.Title != shownTitle)) SetDisplay();
        ShowWait(model.GetCurrentQuests());
    }

    void FollowModel()
    {
        // Unsubscribes first, so that a second initialisation would not add the model's listeners
        // twice.
        Unhear(Story?.OnInitialised, FollowModel);
        var model = Story!.QuestsModel!;
        Hear(model.OnQuestCompleted, OnQuestCompleted);
        Hear(model.OnQuestProgress, OnQuestsChanged);
        Hear(model.OnNewQuests, OnQuestsChanged);
        SetDisplay();
    }

    /// <summary>Hides the display in matches.</summary>
    void OnNewScene(SceneReference scene) => SetDisplay();

    void OnQuestsChanged(object? sender, EventArgs args) => SetDisplay();

    void OnQuestCompleted(object? sender, QuestEventArgs args)
    {
        SoundManager.Instance?.PlayOnce(doneSound, 1);
        SetDisplay();
    }

    void SetDisplay()
    {
        if (Story is not { QuestsModel: { } model } story) return;

        (shown, waitsFor) = (model.PresentQuest, null);
        shownTitle = shown?.Title;
        if (shown is null) Debug.Log("<color=yellow>MainMenuQuestDisplay.SetDisplay : 0</color>");
        else popout.SetDisplay(shown, story);

        if (shown is null || !NetworkRoomInfo.IsStoryRoom) popout.Hide();
        else if (Showing) popout.Show();
    }

    void ShowWait(IReadOnlyList<QuestObjective> quests)
    {
        if (wait.Alive() is not { } plate) return;

        QuestObjective? waiting = null;
        for (int i = 0; i < quests.Count && waiting is null; i++)
            if (quests[i] is { Complete: false, Waiting: not null } quest) waiting = quest;
        // The plate is for an objective other than the shown one, whose countdown stands in the
        // popout itself.
        plate.ActiveSelf = waiting is not null && waiting != shown;
        // SetDisplay also sets waitsFor to null, so this runs once when the wait ends and not in
        // each frame.
        if (waiting is null && waitsFor is not null && waitsFor == shown) SetDisplay(); // its time is over: the player can go on with it
        if (waiting?.Waiting is not { } work) return;

        int seconds = (int)work.Left.TotalSeconds;
        // Texts are written once per whole second: 75.9 and 75.1 seconds left both give 75. After
        // SetDisplay waitsFor is null, so the countdown is put back into the refilled popout even
        // within the same second.
        if (waiting == waitsFor && seconds == shownSeconds) return;

        waitsFor = waiting;
        shownSeconds = seconds;
        if (waiting == shown)
        {
            popout.objectiveCount.text = work.GetCountdownString();
            popout.bar.Alive()?.Object.ActiveSelf = false; // it stands where the remaining time belongs
            return;
        }
        DynamicLocalizedUILabel.On(waitName!).SetTextFromTerm(waiting.Title);
        waitTime!.text = work.GetCountdownString();
    }
}

namespace PexloGames;

/// <summary>Keeps the present objective in sight while the story is played.</summary>
public sealed class MainMenuQuestDisplay : UIParent
{
    public QuestDisplayPopout popout = null!;
    public AudioClip? doneSound;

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
        base.OnCreated();
        Story?.OnInitialised += FollowModel;
        EnvironmentSceneChanger.NewSceneLoaded += OnNewScene;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EnvironmentSceneChanger.NewSceneLoaded -= OnNewScene;
        Story?.OnInitialised -= FollowModel;
        if (Story?.QuestsModel is not { } model) return;

        model.OnQuestCompleted -= OnQuestCompleted;
        model.OnQuestProgress -= OnQuestsChanged;
        model.OnNewQuests -= OnQuestsChanged;
    }

    void FollowModel()
    {
        Story?.OnInitialised -= FollowModel;
        var model = Story!.QuestsModel!;
        model.OnQuestCompleted += OnQuestCompleted;
        model.OnQuestProgress += OnQuestsChanged;
        model.OnNewQuests += OnQuestsChanged;
        SetDisplay();
    }

    /// <summary>Matches have other aims.</summary>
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

        var open = model.GetCurrentUncompletedQuests();
        if (open.Count == 0) Debug.Log("<color=yellow>MainMenuQuestDisplay.SetDisplay : 0</color>");
        else popout.SetDisplay(open[0], story);

        if (open.Count == 0 || !NetworkRoomInfo.IsStoryRoom) popout.Hide();
        else if (Showing) popout.Show();
    }
}

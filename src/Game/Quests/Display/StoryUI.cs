using System.Globalization;

namespace PexloGames;

/// <summary>The story page: chapter, current objective, completed ones and progress to the next rank.</summary>
public sealed partial class StoryUI : UIParent
{
    const string objectiveText = "Objective {0}/{1}", xpText = "{0}/{1} EXP";

    static readonly PerGame<StoryUI?> live = new(() => null);

    public Label rankLabel = null!, xpLabel = null!, chapterNameNum = null!, chapterNameText = null!, questProgressBarText = null!;
    public Label locationAndDinoText = null!;

    /// <summary>What the player was told about his objective.</summary>
    public Label lastWords = null!;

    /// <summary>The land to which his objective leads, and his own dinosaur in it.</summary>
    public Sprite land = null!, companion = null!;
    public Sprite xpBar = null!, questProgressFill = null!;
    public ScrollView questsScrollView = null!;
    public Grid progressQuestsGrid = null!;
    public Template questMissionItemPrefab = null!;
    public LocationAndDinoEquipUI locationAndDinoEquipUI = null!;

    /// <summary>Covers the objectives while the player chooses an area.</summary>
    public QuestTabContentAnimator travelPage = null!;

    /// <summary>What the travel page covers. It is hidden meanwhile, so that no lesson points at it.</summary>
    public Widget objectives = null!;

    /// <summary>Footprints in the list, as long as nothing else fills it.</summary>
    public SceneObject trail = null!;

    bool isOutdated;

    public static StoryUI? instance => live.Value.Alive();

    static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;

    /// <summary>Updates the text that says which area the player is about to visit and with which dinosaur.</summary>
    public void Refresh() => locationAndDinoText.text = locationAndDinoEquipUI.WayInWords;

    public void DinoSelected(DinoCard card) => locationAndDinoEquipUI.DinoSelected(card);

    public override void ShowChildren()
    {
        RefreshQuestList();
        HideTravel();
        base.ShowChildren();
    }

    [ByName]
    public void ShowTravel()
    {
        travelPage.ShowEffect(isImmediate: false);
        objectives.alpha = 0;
    }

    [ByName]
    public void HideTravel()
    {
        travelPage.HideEffect(isImmediate: true);
        objectives.alpha = 1;
    }

    /// <summary>Returns to the game and shows the way to the current objective.</summary>
    [ByName]
    public void GoToQuest()
    {
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
        if (Story.QuestsModel?.PresentQuest is { } next) Story.GoQuestAction(next);
    }

    protected override void OnCreated()
    {
        live.Value = this;
        Hear(locationAndDinoEquipUI.Changed, Refresh);
    }

    /// <summary>What a task waits for may be ready while he reads.</summary>
    protected override void Tick()
    {
        if (isOutdated && Showing) RefreshQuestList();
    }

    void NoteChange(object? sender, EventArgs change) => isOutdated = true;

    void RefreshQuestList()
    {
        isOutdated = false;
        if (Story.QuestsModel is not { } model) return;

        Hear(model.OnQuestProgress, NoteChange);
        Hear(model.OnQuestCompleted, NoteChange);
        Hear(model.OnNewQuests, NoteChange);
        var present = model.PresentQuest ?? model.GetCurrentQuestObjective();
        PopulateProgressQuestList(model, present);
        ShowObjective(present);
        ShowPicture(present);
        Remind(model.GetCurrentQuestGroup()?.ConversationBefore);

        var bank = OversightModel.Instance.PlayerXpBank;
        rankLabel.text = bank.PlayerLevel.ToString(CultureInfo.InvariantCulture);
        int needed = model.XpToEarn;
        xpBar.fillAmount = (float)bank.CurrentXpForLevel / needed;
        xpLabel.text = string.Format(CultureInfo.InvariantCulture, Terms.Say(xpText), Terms.Number(bank.CurrentXpForLevel), Terms.Number(needed));

        bool isInSnow = AreaProgressionData.Instance[AreaKey.Snow].IsOpen(isPVP: false);
        chapterNameNum.text = Terms.Say(isInSnow ? "CHAPTER 2: " : "CHAPTER 1: ");
        chapterNameText.text = Terms.Say(isInSnow ? "Wonders of the Snowlands" : "Welcome to Zodurad");
    }

    /// <summary>After the end of the story there is no objective, and the bar is full.</summary>
    void ShowObjective(QuestObjective? objective)
    {
        var (progress, needed) = objective is not { IsCounted: true } ? (1, 1) : (objective.Progress, Math.Max(objective.RequiredProgress, 1));
        questProgressBarText.text = objective is not { IsCounted: true }
            ? "" : string.Format(CultureInfo.InvariantCulture, Terms.Say(objectiveText), Terms.Number(objective.Progress), Terms.Number(objective.RequiredProgress));
        questProgressFill.fillAmount = (float)progress / needed;
    }

    void ShowPicture(QuestObjective? objective)
    {
        string place = objective?.PlaceElsewhere?.scenePath ?? Scenes.Active.Path;
        if (AreaProgressionData.Instance.areaList.Find(area => area.scene.ScenePath == place) is { } area) land.sprite = area.picture;
        if (HabitatManager.Instance.NextOut is { } own)
            companion.sprite = own.characterData.GetFigureSprite(own.CurrentEvolutionLevel);
    }

    void Remind(Conversation? talk)
    {
        var said = talk?.Lines.FirstOrDefault(static line => line.reminds) ?? talk?.Lines.LastOrDefault();
        lastWords.text = said is null ? "" : $"{DialogueManager.Say(said.Speaker.Name)}: {DialogueManager.Say(said.Text)}";
    }

    /// <summary>Lists the objective that he can do now first and then the completed ones, latest first.</summary>
    void PopulateProgressQuestList(ProgressQuestModel model, QuestObjective? present)
    {
        foreach (var row in progressQuestsGrid.Object.Children.ToArray()) Objects.Destroy(row);

        QuestObjective[] done = [.. model.GetCurrentRankQuestList().LevelQuests.Take(model.CurrentLevelQuestIndex + 1)
            .SelectMany(static group => group.QuestObjectives).Where(static quest => quest.Complete).Reverse()];
        if (present is { Complete: false }) AddRow(present, isPresent: true);
        foreach (var quest in done) AddRow(quest, isPresent: false);
        trail.ActiveSelf = done.Length == 0;
        progressQuestsGrid.Reposition();
        questsScrollView.ResetPosition();
    }

    void AddRow(QuestObjective quest, bool isPresent) =>
        Interface.AddChild(progressQuestsGrid.Object, questMissionItemPrefab).Get<QuestProgressItemUI>()!.SetQuest(quest, isPresent);
}

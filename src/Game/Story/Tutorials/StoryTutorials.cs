namespace PexloGames;

/// <summary>
/// Teaches each thing when the story asks for it for the first time, and no longer than until the player has done it. So whoever knows
/// it already is left alone, and whoever left in the middle begins with it again.
/// </summary>
public sealed class StoryTutorials : Component
{
    public ProgressQuestController progressQuestController = null!;

    /// <summary>By the kind of the objective.</summary>
    public OrderedDictionary<string, RunTutorialActivation> lessons = [];

    QuestObjective? taught;

    ProgressQuestModel? Story => progressQuestController.Alive()?.QuestsModel;

    protected override void OnCreated() => progressQuestController.Alive()?.OnInitialised += Begin;

    protected override void OnDestroyed()
    {
        if (!App.IsQuitting) EndLesson();
        progressQuestController.Alive()?.OnInitialised -= Begin;
        Story?.OnNewQuests -= OnNewQuests;
        Story?.OnQuestCompleted -= OnQuestCompleted;
    }

    void Begin()
    {
        progressQuestController.OnInitialised -= Begin;
        Story!.OnNewQuests += OnNewQuests;
        Story.OnQuestCompleted += OnQuestCompleted;
        TeachNext();
    }

    void OnNewQuests(object? sender, EventArgs args)
    {
        EndLesson();
        TeachNext();
    }

    void OnQuestCompleted(object? sender, QuestEventArgs args)
    {
        if (args.quest != taught) return;

        EndLesson();
        TeachNext();
    }

    void TeachNext()
    {
        taught = Story?.GetCurrentUncompletedQuests().FirstOrDefault(quest => LessonFor(quest) is not null && IsFirstOfItsKind(quest));
        if (taught is not { } quest) return;

        LessonFor(quest)!.ResetActivation();
        LessonFor(quest)!.Activate();
    }

    void EndLesson()
    {
        if (taught is not { } quest || LessonFor(quest) is not { } lesson) return;

        taught = null;
        lesson.StopActivation();
        if (TutorialManager.Instance is { tutorialIsRunning: true } manager && manager.PreviouslyActiveTutorial == lesson.tutorialToRun) manager.EndTutorial(true, true);
    }

    RunTutorialActivation? LessonFor(QuestObjective quest) => lessons.GetValueOrDefault(KindOf(quest));

    bool IsFirstOfItsKind(QuestObjective quest)
    {
        string kind = KindOf(quest);
        return progressQuestController.questListsForEachLevel.questListForEachLevel
            .SelectMany(static rank => rank.levelQuests).SelectMany(static group => group.questObjectives).First(other => KindOf(other) == kind) == quest;
    }

    /// <summary>Building is made in the workshop too, but it is another thing to learn.</summary>
    static string KindOf(QuestObjective quest) => quest is CraftQuest { RecipeToCraft.RecipeCategory: RecipeCategory.HABITAT } ? "BuildQuest" : quest.GetType().Name;
}

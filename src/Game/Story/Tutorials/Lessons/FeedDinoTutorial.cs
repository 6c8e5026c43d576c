namespace PexloGames;

/// <summary>The lesson about feeding. It ends when the first dinosaur has reached a certain level.</summary>
public sealed class FeedDinoTutorial : InSceneTutorial
{
    public Calls onDinoLevelledUp = new();

    /// <summary>The level at which the dinosaur can evolve.</summary>
    public int grownUpLevel = 10;

    DinoBlueprint? firstDino;

    public override void StartTutorial()
    {
        base.StartTutorial();
        StopListening();
        var wanted = (OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() as CharLevelQuest)?.Nearest;
        if ((wanted ?? TutorialDino.First) is not { dinoBlueprint: { } record } dino) return;

        firstDino = record;
        Hear(record.OnLevelChanged, OnLevelChanged);
        if (!PlayerScreen.IsShowingView(ViewNames.DinoIndex)) DinoIndexViewParent.instance?.ShowDinoInIndexView(dino);
    }

    protected override void StopListening()
    {
        base.StopListening();
        Unhear(firstDino?.OnLevelChanged, OnLevelChanged);
        firstDino = null;
    }

    void OnLevelChanged(OnLevelChangedData data)
    {
        if (data.newLevel < grownUpLevel) return;

        StopListening();
        onDinoLevelledUp.Run();
    }
}

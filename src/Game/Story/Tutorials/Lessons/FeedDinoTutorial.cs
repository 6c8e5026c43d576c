namespace PexloGames;

/// <summary>The lesson about feeding. It ends when the first dinosaur has reached a certain level.</summary>
public sealed class FeedDinoTutorial : DinoIndexTutorial
{
    public Calls onDinoLevelledUp = new();

    /// <summary>The level at which the dinosaur can evolve.</summary>
    public int grownUpLevel = 10;

    DinoBlueprint? firstDino;

    protected override PlayerDino? Own => (OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() as CharLevelQuest)?.NextToEat;

    public override void StartTutorial()
    {
        base.StartTutorial();
        StopListening();
        if ((Own ?? TutorialDino.First?.dinoBlueprint) is not PlayerDino dino) return;

        firstDino = dino;
        Hear(dino.OnLevelChanged, OnLevelChanged);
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

namespace PexloGames;

/// <summary>The marker at a place that an objective asks the player to reach. It disappears when he gets there.</summary>
public sealed class QuestDestination : Component
{
    ProgressQuestController questController = null!;

    public QuestObjective? quest { get; private set; }

    ColliderWithEvents? existingCollider { get => field.Alive(); set; }

    /// <summary>If the place has a collider of its own, that one is used.</summary>
    public void Initialise(QuestObjective quest, ProgressQuestController progressQuestController)
    {
        this.quest = quest;
        questController = progressQuestController;
        existingCollider = Object.GetAbove<ColliderWithEvents>();
        if (existingCollider is not { } bounds) return;

        if (Object.Get<Collider>() is { } own) own.Enabled = false;
        Hear(bounds.OnTriggerEnterEvent, Reach);
        Hear(bounds.OnTriggerStayEvent, Reach); // the player may stand there already
    }

    protected override void OnTriggerEnter(Collider other) => Reach(other);
    protected override void OnDestroyed() => StopListening();

    void Reach(Collider other)
    {
        if (quest is not { } reached || Game.LocalRider?.IsBody(other.Object) != true) return;

        quest = null;
        StopListening();
        Objects.Destroy(Object);
        questController.DestinationReached(reached);
    }

    void StopListening()
    {
        Unhear(existingCollider?.OnTriggerEnterEvent, Reach);
        Unhear(existingCollider?.OnTriggerStayEvent, Reach);
    }
}

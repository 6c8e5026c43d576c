namespace PexloGames;

/// <summary>The marker at a place that an objective asks the player to reach. It disappears when he gets there.</summary>
public sealed class QuestDestination : Component
{
    ProgressQuestController questController = null!;
    bool wasSentBack;

    public QuestObjective? quest { get; private set; }

    /// <summary>If the place has a collider of its own, that one is used.</summary>
    public void Initialise(QuestObjective quest, ProgressQuestController progressQuestController)
    {
        this.quest = quest;
        questController = progressQuestController;
        if (Object.GetAbove<ColliderWithEvents>() is not { } existingCollider) return;

        if (Object.Get<Collider>() is { } own) own.Enabled = false;
        Hear(existingCollider.OnTriggerEnterEvent, Reach);
        Hear(existingCollider.OnTriggerStayEvent, Reach); // the player may stand there already
        Hear(existingCollider.OnTriggerExitEvent, Leave);
    }

    protected override void OnTriggerEnter(Collider other) => Reach(other);

    protected override void OnTriggerStay(Collider other) => Reach(other); // he may change to another dinosaur there

    protected override void OnTriggerExit(Collider other) => Leave(other);

    /// <summary>If he comes again without the right dinosaur, he is told again.</summary>
    void Leave(Collider other) => wasSentBack &= Game.LocalRider?.IsBody(other.Object) != true;

    void Reach(Collider other)
    {
        if (quest is not { } reached || Game.LocalRider?.IsBody(other.Object) != true) return;
        if (reached.LacksMount)
        {
            if (!wasSentBack) SendBack(reached);
            wasSentBack = true;
            return;
        }

        quest = null;
        Objects.Destroy(Object);
        questController.DestinationReached(reached);
    }

    static void SendBack(QuestObjective early)
    {
        if (early.Advice is { } words) Tell.News(words, () => early.LacksMount);
    }
}

namespace PexloGames;

/// <summary>Objective: gather something.</summary>
public sealed class CollectQuest : QuestObjective
{
    const float metresApart = 1.6f;

    /// <summary>True if the resource exists in the world anyway. Otherwise the objective creates it.</summary>
    public bool NaturalResource;
    public CraftableItem ResourceToGather = null!;

    /// <summary>What the player is to make of it. Whoever has made that already need not gather any more.</summary>
    public CraftingRecipe? neededFor;
    public Template? ObjectToCollect;
    public SceneTransformExposedRef spawnPosition = new();

    public override bool GoToActionDrawsPath => true;
    public override SceneTransformExposedRef? Place => NaturalResource ? null : spawnPosition;

    public override bool IsDoneAlready => neededFor is not null && OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentQuests()
        .Any(other => other is CraftQuest { Complete: true } craft && craft.RecipeToCraft == neededFor) == true;

    protected override int Owned => ResourceToGather.Amount;
    protected override string UsualName => $"Collect {requiredProgress} {ResourceToGather.AssetName}";

    public override void GoTo(QuestController questController)
    {
        if (PlaceElsewhere is { } place)
        {
            QuestPlaces.LeadToGate(questController, place);
            return;
        }
        string tag = NaturalResource ? TagUtility.GetTagForResourceName(ResourceToGather.AssetName) : nameof(Tags.QuestResource);
        questController.StartPointToClosestCoroutine([.. Objects.WithTag(tag)]);
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        if (NaturalResource || ObjectToCollect is null || spawnPosition.FindIn(scene) is not { } place) return;

        int missing = requiredProgress - Progress;
        for (int i = 0; i < missing; i++)
        {
            var thing = Objects.Copy(ObjectToCollect, Around(place.Position, i, missing));
            thing.Get<CraftingResource>()?.SetAmount(1);
            thing.Tag = nameof(Tags.QuestResource);
            spawner.AddObject(this, thing);
        }
    }

    /// <summary>Arranges several objects in a circle, so that each can be seen and collected.</summary>
    static Vector3 Around(Vector3 middle, int index, int count)
    {
        if (count == 1) return middle;

        float radius = metresApart * count / MathF.Tau + metresApart / 2;
        var point = middle + Vector3.Transform(Vector3.UnitZ * radius, Turn.Yaw(360f * index / count));
        return TerrainUtility.GetDownwardTerrainIntersect(point, 20, 5) is { Y: < float.PositiveInfinity } ground ? ground : point;
    }
}

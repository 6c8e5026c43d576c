namespace PexloGames;

/// <summary>One entry of a slot: an entity, or its ID in the save. An absent entity, such as a dinosaur outside, keeps its entry.</summary>
public sealed class EntitySlotData<T>(T occupyingEntity, bool entityIsPresent)
{
    public T OccupyingEntity { get; } = occupyingEntity;
    public bool entityIsPresent { get; set; } = entityIsPresent;
}

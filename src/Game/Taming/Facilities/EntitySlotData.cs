namespace PexloGames;

/// <summary>Who is in a slot: an entity in play, its ID in the saves. One that is out for a ride keeps its place.</summary>
public sealed class EntitySlotData<T>(T occupyingEntity, bool entityIsPresent)
{
    public T OccupyingEntity { get; } = occupyingEntity;
    public bool entityIsPresent { get; set; } = entityIsPresent;
}

/*
 * Creates people from a template and applies an appearance record to them. Both SpawnNPC overloads
 * build a new record from their argument and leave the rest to SpawnNPCWithData. The spawner
 * registers itself in OnCreated, so Instance has nothing to return before that.
 */
namespace PexloGames;

/// <summary>Makes people who look as they are told to.</summary>
[Unfinished("kinds of people are not mixed yet")]
public sealed class NPCSpawner : Component
{
    static readonly PerGame<NPCSpawner?> instance = new(() => null);

    public Template malePrefab = null!, femalePrefab = null!;

    public static NPCSpawner Instance => instance.Value.Alive()!;

    public NPC SpawnNPC(CharacterAppearanceSO characterAppearanceSO) => SpawnNPCWithData(new(characterAppearanceSO));
    public NPC SpawnNPC(CharacterAppearanceData characterAppearanceData) => SpawnNPCWithData(new(characterAppearanceData));

    /// <summary>The record stays the person's own.</summary>
    public NPC SpawnNPCWithData(CharacterAppearanceData characterAppearanceData)
    {
        // A prefab already in the record wins. Otherwise the choice is written into the record,
        // which the caller will see.
        characterAppearanceData.prefab ??= characterAppearanceData.gender == Genders.Female ? femalePrefab : malePrefab;
        var person = Objects.Copy(characterAppearanceData.prefab, Object);
        person.GetBelow<CharacterAppearance>(alsoInactive: true)?.ChangeCharacterAppearance(characterAppearanceData);
        return person.Get<NPC>()!;
    }

    protected override void OnCreated() => instance.Value = this;
}

namespace PexloGames;

/// <summary>Keeps the levels of a player's dinosaur's abilities, beside its own record.</summary>
public sealed class EntitySerializer
{
    readonly BattleEntity entity;
    readonly PlayerDino? playerDino;

    public EntitySerializer(BattleEntity entity)
    {
        this.entity = entity;
        playerDino = entity.Dino?.dinoBlueprint as PlayerDino;
        if (playerDino is null) Debug.LogError("Tried to create EntitySerializer for AI dino");
        else playerDino.SetBattleEntity(entity);
    }

    /// <summary>Called at every change of the dinosaur, so it says nothing to the log.</summary>
    public void Serialize()
    {
        foreach (var ability in entity.AllNonBasicAbilities()) Preferences.Protected.SetInt(KeyOf(ability), ability.BaseLevel);
    }

    public void DeSerialize()
    {
        foreach (var ability in entity.AllNonBasicAbilities()) ability.BaseLevel = Preferences.Protected.GetInt(KeyOf(ability));
        Debug.Log("DeSerialize");
    }

    public void ClearKeys()
    {
        foreach (var ability in entity.AllNonBasicAbilities()) Preferences.Protected.Delete(KeyOf(ability));
    }

    string KeyOf(AbilityBase ability) => $"{playerDino!.SAVELOAD_PREFIX}_ability_{ability.Key}";
}

namespace PexloGames;

/// <summary>Ties a body of a player's dinosaur to its record, which knows what the dinosaur has learnt.</summary>
public sealed class EntitySerializer
{
    readonly PlayerDino? playerDino;

    public EntitySerializer(BattleEntity entity)
    {
        playerDino = entity.Dino?.dinoBlueprint as PlayerDino;
        if (playerDino is null) Debug.LogError("Tried to create EntitySerializer for AI dino");
        else if (entity.Dino!.Enabled || playerDino.CurrentBattleEntity is null) playerDino.SetBattleEntity(entity); // one on a page does not take the place of the one outside
    }

    public void Serialize() => playerDino?.SaveLearnt();
    public void DeSerialize() => playerDino?.LoadLearnt();
    public void ClearKeys() => playerDino?.ForgetLearnt();
}

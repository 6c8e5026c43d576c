namespace PexloGames;

/// <summary>Connects a fighter in the world to the <see cref="PlayerDino"/> that saves what the dinosaur has learnt.</summary>
public sealed partial class EntitySerializer
{
    readonly PlayerDino? playerDino;

    public EntitySerializer(BattleEntity entity)
    {
        playerDino = entity.Dino?.dinoBlueprint as PlayerDino;
        if (playerDino is null) Debug.LogError("Tried to create EntitySerializer for AI dino");
        // The copy on a page must not take the place of the dinosaur outside.
        else if (entity.Dino!.Enabled || playerDino.CurrentBattleEntity is null) playerDino.SetBattleEntity(entity);
    }

    public void Serialize() => playerDino?.SaveLearnt();
    public void ClearKeys() => playerDino?.ForgetLearnt();
}

namespace PexloGames.Abilities;

/// <summary>Finds living fighters within a radius. The caller passes the list for the result, so that no memory is allocated.</summary>
public static class DinoRadiusSearch
{
    public static List<BattleEntity> GetDinosInRadius(Vector3 point, float radius, List<BattleEntity> into)
    {
        into.Clear();
        for (int i = 0; i < BattleEntity.All.Count; i++)
            if (BattleEntity.All[i].Alive() is { IsDead: false } entity && Vector3.Distance(entity.Object.Position, point) < radius) into.Add(entity);
        return into;
    }

    public static List<BattleEntity> GetEnemyDinosInRadius(BattleEntity entity, Vector3 point, float radius, List<BattleEntity> into)
    {
        GetDinosInRadius(point, radius, into);
        for (int i = into.Count - 1; i >= 0; i--)
            if (!entity.IsEnemy(into[i])) into.RemoveAt(i);
        return into;
    }

    /// <summary>The result includes the fighter itself.</summary>
    public static List<BattleEntity> GetAlliedDinosInRadius(BattleEntity entity, Vector3 point, float radius, List<BattleEntity> into)
    {
        GetDinosInRadius(point, radius, into);
        for (int i = into.Count - 1; i >= 0; i--)
            if (!entity.IsAlly(into[i])) into.RemoveAt(i);
        return into;
    }
}

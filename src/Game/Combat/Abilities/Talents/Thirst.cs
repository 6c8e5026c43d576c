namespace PexloGames.Abilities;

/// <summary>Talent: increases speed and damage, depending on how much health the enemies nearby have lost.</summary>
public sealed class Thirst : Talent
{
    const float SLEEP_TIME = 1, bloodyShare = 0.7f, hasteSeconds = 2;

    readonly List<BattleEntity> enemies = [];

    SceneObject? effectInstance { get => field.Alive(); set; }

    /// <summary>The share of health that the enemies have lost, from 0 to 1.</summary>
    float normalizedDamageBonus;

    protected override string Summary(string dino) => Say("Provides damage and speed bonus based on surrounding enemy HP loss.");

    public override void OnInitialize() => AddTextParameter(level => Say("Up to {0}% bonus damage.", DamagePercent(level)));

    public override void OnBasicAttackGiven(BattleEntity target, BasicAttack attack) =>
        target.ApplyDamage(Self, MathF.Round(Percent(DamagePercent(Level)) * normalizedDamageBonus * attack.Damage));

    protected override void OnEnabled() => Start(ProcessTalent());

    static int DamagePercent(int level) => 5 * level + 50;

    /// <summary>Checks one enemy per frame and then waits for a second.</summary>
    IEnumerator<Wait> ProcessTalent()
    {
        while (true)
        {
            yield return Wait.Seconds(SLEEP_TIME);
            if (Level == 0 || Self.IsDead)
            {
                SetHealthOfEnemies(1); // he may have had it until now
                continue;
            }

            enemies.Clear();
            for (int i = 0; i < BattleEntity.All.Count; i++)
                if (Self.IsEnemy(BattleEntity.All[i])) enemies.Add(BattleEntity.All[i]);
            float sum = 0;
            foreach (var enemy in enemies)
            {
                if (enemy.IsAlive) sum += enemy.GetHP() / enemy.GetMaxHP();
                yield return Wait.NextFrame;
            }
            SetHealthOfEnemies(enemies.Count == 0 ? 1 : sum / enemies.Count);
        }
    }

    void SetHealthOfEnemies(float average)
    {
        normalizedDamageBonus = 1 - average;
        bool smellsBlood = average < bloodyShare;
        if (smellsBlood) Self.ApplyBuff(Buff.Haste, hasteSeconds);
        if (smellsBlood && effectInstance is null && effect is not null) effectInstance = Objects.Copy(effect, Self.RigPoint(Point.Center));
        effectInstance?.ActiveSelf = smellsBlood;
    }
}

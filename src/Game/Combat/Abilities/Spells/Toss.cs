namespace PexloGames.Abilities;

/// <summary>Throws the target at the nearest other enemy.</summary>
public sealed class Toss : Ability
{
    const int stunSeconds = 2;
    const float tossSeconds = 1, height = 10, reach = 30, radius = 8, force = 1.5f;

    /// <summary>He turns over in the air, comes down on his flank, and rolls back onto his feet.</summary>
    const float degreesInAir = 275, secondsOnFlank = 0.3f, secondsToRise = 0.5f;

    /// <summary>The distance that he keeps from the one whom he strikes.</summary>
    const float room = 0.2f;
    const int steps = 40;

    readonly List<BattleEntity> enemies = [];

    /// <summary>True until the thrown one comes down. Then he still lies there.</summary>
    bool isInAir;
    Vector3 landing, goal;
    Quaternion standing;

    /// <summary>The height of his middle when he stands, and when he lies on his flank.</summary>
    float middle, flank;

    public override CastType CastType => CastType.Target;
    public override float Duration => 3;
    public override float Cooldown => 40;
    public override bool IsCastableByAI => true;
    public override StaminaUsePoint StaminaUsePoint => StaminaUsePoint.CastingFrame;

    protected override string Summary(string dino) => Say("Throw target unit at a nearby enemy unit, stunning and dealing damage.");

    public override void OnInitialize()
    {
        AddTextParameter(level => Say("Deal {0} damage.", TotalDamage(level)));
        AddTextParameter(_ => Say("Stun for {0} seconds.", stunSeconds));
    }

    protected override void OnBegin(AbilityPacket packet) => PlayAttack(0);

    protected override void OnReachedCastingFrame()
    {
        Caster.ResetAttackAnimation();
        if (Target is { } thrown) Start(ProcessToss(thrown));
    }

    protected override void HitNow()
    {
        base.HitNow();
        if (isInAir && Target is { } thrown) Crash(thrown);
    }

    protected override void OnComplete() => Caster.ResetAttackAnimation();

    protected override void PutDown(BattleEntity thrown)
    {
        Land(thrown);
        (thrown.Object.Position, thrown.Object.Rotation) = (thrown.SteeredPawn is null ? landing : thrown.Position, standing);
    }

    static int TotalDamage(int level) => 30 * level + 300;

    IEnumerator<Wait> ProcessToss(BattleEntity thrown)
    {
        var from = thrown.Position;
        Carry(thrown); // only the last one throws him on

        var struck = NearestEnemyAhead(thrown) ?? thrown;
        var start = thrown.Position;
        goal = struck.Position;
        isInAir = true;
        landing = Beside(thrown, struck);
        standing = thrown.Object.Rotation;
        middle = thrown.RigPoint(Point.Center).Position.Y - start.Y;
        flank = Footprint.Of(thrown.Object).Radius;
        thrown.Object.Get<Collider>()?.Enabled = false;
        thrown.ApplyBuff(Buff.FreezeCasting, tossSeconds);
        thrown.Animator?.SetTrigger(AnimationManager.HIT);

        var top = Vector3.Lerp(start, landing, 0.5f) + height * Vector3.UnitY;
        for (float share = 0; share < 1 && thrown is { IsAlive: true, Carrier: not null }; share += Time.Delta / tossSeconds)
        {
            if (Carries(thrown))
            {
                var place = Vector3.Lerp(Vector3.Lerp(from, top, share), Vector3.Lerp(top, landing, share), share);
                thrown.Position = place;
                Lay(thrown, place, share * degreesInAir);
            }
            yield return Wait.NextFrame;
        }
        if (thrown is not { IsAlive: true, Carrier: not null }) yield break; // he has saved himself into his saddle, or was put elsewhere

        if (Carries(thrown)) Land(thrown);
        Crash(thrown);

        // He lies where he fell, and gets up slowly.
        for (float time = 0; time < secondsOnFlank + secondsToRise && Carries(thrown); time += Time.Delta)
        {
            Lay(thrown, landing, float.Lerp(degreesInAir, 360, Numbers.Soft(Math.Clamp((time - secondsOnFlank) / secondsToRise, 0, 1))));
            yield return Wait.NextFrame;
        }
        LetGo(thrown);
    }

    void Crash(BattleEntity thrown)
    {
        DinoRadiusSearch.GetEnemyDinosInRadius(Caster, goal, radius, enemies);
        enemies.RemoveAll(IsTooHigh);
        if (Caster.IsEnemy(thrown) && !enemies.Contains(thrown)) enemies.Add(thrown); // a large one comes down further away
        foreach (var enemy in enemies)
        {
            enemy.ApplyBuff(Buff.Stun, stunSeconds);
            enemy.ApplyDamage(Caster, TotalDamage(Level));
            if (enemy != thrown) enemy.Reel(thrown, (enemy.Position - landing).x0z().Normalised(), force);
        }
        SpawnEffect(effect, landing, stunSeconds);
    }

    /// <summary>On the ground before the one whom he strikes, and not inside him.</summary>
    Vector3 Beside(BattleEntity thrown, BattleEntity struck)
    {
        var (start, end) = (thrown.Position, struck.Position);
        if (thrown == struck) return start;

        var (own, his) = (Footprint.Of(thrown.Object), Footprint.Of(struck.Object));
        var place = end;
        for (int step = 1; step <= steps && (own with { Middle = own.Middle - start + place }).GapTo(his, out _) < room; step++)
            place = Vector3.Lerp(end, start, (float)step / steps);
        return Navigation.Sample(place, out var onGround, radius) ? onGround : place;
    }

    /// <summary>Turns a body round its middle.</summary>
    /// <param name="degrees">0 if he stands on his feet, 90 if he lies on his flank.</param>
    void Lay(BattleEntity thrown, Vector3 place, float degrees)
    {
        var turned = standing * Turn.By(new(0, 0, degrees));
        float upright = MathF.Abs(MathF.Cos(degrees * MathF.PI / 180));
        thrown.Object.Rotation = turned;
        thrown.Object.Position = place + float.Lerp(flank, middle, upright) * Vector3.UnitY - Vector3.Transform(middle * Vector3.UnitY, turned);
    }

    void Land(BattleEntity thrown)
    {
        if (!isInAir) return;

        isInAir = false;
        thrown.Object.Get<Collider>()?.Enabled = true;
        thrown.Position = landing;
    }

    /// <summary>True for who flies higher than the thrown one ever gets.</summary>
    static bool IsTooHigh(BattleEntity enemy) => enemy.Position.Y > Stroll.OnGround(enemy.Position).Y + height / 2;

    /// <summary>Null if there is none. The target then lands where it was.</summary>
    BattleEntity? NearestEnemyAhead(BattleEntity thrown) =>
        DinoRadiusSearch.GetEnemyDinosInRadius(Caster, Caster.Object.Position, reach, enemies)
            .Where(enemy => enemy != thrown && !IsTooHigh(enemy) && Caster.Object.PointFromWorld(enemy.Position).Z > 0)
            .MinBy(enemy => Vector3.Distance(enemy.Position, thrown.Position));
}

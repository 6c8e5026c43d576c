namespace PexloGames.Tests;

/// <summary>Nothing in the game knows this spell. It carries its caster far through the air.</summary>
public sealed class Swoop : Ability
{
    const float metresPerSecond = 12;

    public float height = 9;

    public override CastType CastType => CastType.Self;
    public override float Duration => 6;

    protected override void OnBegin(AbilityPacket packet)
    {
        Carry(Caster);
        Start(Fly());
    }

    IEnumerator<Wait> Fly()
    {
        var way = Caster.Object.Forward;
        for (var place = Caster.Position + height * Vector3.UnitY; Carries(Caster); place += metresPerSecond * Time.Delta * way)
        {
            Caster.Position = place;
            yield return Wait.NextFrame;
        }
    }
}

public class CarryingTests
{
    [Fact]
    public void Whoever_is_thrown_through_a_gate_is_not_asked_whether_he_wants_to_travel()
    {
        using var game = GameHost.InBase(texts: new Dictionary<string, string> { ["templates/Abilities/Swoop"] = """{ "Swoop": { "height": 0.5 } }""" });
        var mount = game.Do(static () =>
        {
            Assets.Load<DinoClass>("DinoClasses/Horned")!.spell2 = Assets.Template("Abilities/Swoop")!;
            return Keeping.Give("TriceratopsA").Ride()!.battleEntity!;
        });
        game.Run(1);
        var gate = game.Do(static () => Objects.First<ChangeSceneGate>()!.Object);
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(
            new("Before it") { Position = Stroll.OnGround(gate.PointToWorld(new(0, 0, 9))), Rotation = gate.Rotation * Turn.Yaw(180) }));
        game.Run(1);
        game.Do(() =>
        {
            mount.Spells[1].BaseLevel = 1;
            mount.UseAbility(mount.Spells[1], mount);
        });
        Assert.True(game.Player.RunUntil(() => gate.PointFromWorld(Game.LocalRider!.Object.Position).Z < -3, 3));
        Assert.Null(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
    }

    [Theory]
    [InlineData("is sent to where players arrive"), InlineData("is sent back by a guard"), InlineData("travels"), InlineData("is put out of the saddle")]
    [InlineData("gets another dinosaur"), InlineData("is thrown"), InlineData("falls"), InlineData("has arrived"), InlineData("sees a film")]
    public void Whoever_is_carried_by_a_spell_that_nobody_knows_stands_where_he_is_put_when_he(string deed)
    {
        using var game = GameHost.InBase(texts: new Dictionary<string, string> { ["templates/Abilities/Swoop"] = """{ "Swoop": {} }""" });
        var (mount, other) = game.Do(static () =>
        {
            Assets.Load<DinoClass>("DinoClasses/Horned")!.spell2 = Assets.Template("Abilities/Swoop")!;
            return (Keeping.Give("TriceratopsA").Ride()!.battleEntity!, Keeping.Give("StegosaurusA"));
        });
        game.Run(1);
        game.Do(() =>
        {
            mount.Spells[1].BaseLevel = 1;
            mount.UseAbility(mount.Spells[1], mount);
        });
        game.Player.Hold(Key.W, 1);
        Assert.InRange(game.Do(() => HeightOf(mount.Position)), 3, 30);

        var place = game.Do(() =>
        {
            var rider = Game.LocalRider!;
            if (deed == "is sent to where players arrive") PlayerSpawner.instance!.SendPlayerToSpawnPoint();
            else if (deed == "is sent back by a guard") PlayerSpawner.instance!.MovePlayerToPosition(Objects.Named("Lake road")!);
            else if (deed == "travels") SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal);
            else if (deed == "is put out of the saddle") rider.DismountInstant();
            else if (deed == "gets another dinosaur") other.Ride();
            else if (deed == "sees a film") GameManager.Instance!.cutsceneSequenceManager.PerformLookAtSequence(Objects.Named("Lake road")!, rider);
            else if (deed == "falls") mount.ApplyDamage(mount, 1e6f);
            else if (deed == "is thrown")
            {
                var wild = DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", level: 14), null, mount.Position, Quaternion.Identity, true, isOwnedByPlayer: false);
                wild.battleEntity!.UseAbility(wild.battleEntity.GetAbility<Toss>()!, mount);
            }
            return rider.Object.Position;
        });
        game.Run(deed is "travels" or "has arrived" ? 7 : deed is "is thrown" ? 4 : 0.5f);
        var now = game.Do(static () => Game.LocalRider!.Object.Position);
        Assert.Null(game.Do(() => mount.Alive()?.Carrier));
        Assert.InRange(game.Do(() => HeightOf(now)), -1, 1.5f);
        if (deed is not ("travels" or "is thrown" or "falls" or "has arrived")) Assert.InRange(Vector3.Distance(place, now), 0, 2);
        if (deed is "falls" or "travels" or "sees a film") return;

        game.Run(1);
        game.Player.Hold(Key.W, 1);
        Assert.InRange(game.Do(() => Vector3.Distance(now, Game.LocalRider!.Object.Position)), 2, 40); // he has his feet back
    }

    /// <summary>There he could go nowhere.</summary>
    [Fact]
    public void Whoever_is_thrown_in_the_middle_of_a_leap_does_not_come_down_on_the_trunk()
    {
        using var game = GameHost.InBase();
        var (mount, trunk) = BeforeTrunk(game, away: 9);
        var wild = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", level: 14), null, trunk.PointToWorld(new(1, 0, 19)), Quaternion.Identity, true, isOwnedByPlayer: false));
        game.Frames(2);
        game.Do(() =>
        {
            wild.DisableDinoAI();
            trunk.Get<JumpObstacleInteractable>()!.OnInteraction();
        });
        Assert.True(game.Player.RunUntil(() => Leaps(mount), 5));
        game.Run(0.3f);
        game.Do(() => wild.battleEntity!.UseAbility(wild.battleEntity.GetAbility<Toss>()!, mount));
        Assert.True(game.Player.RunUntil(() => mount.Carrier is not null, 1));
        game.Frames(2);
        Assert.False(Leaps(mount));

        game.Run(4);
        Assert.InRange(game.Do(() => HeightOf(mount.Position)), -0.2f, 0.2f);
        Assert.True(game.Do(() => SafeGround.CanWalkTo(mount.Position)));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(7, false)]
    public void Who_is_thrown_strikes_only_those_who_are_no_higher_than_he_gets(float above, bool isStruck)
    {
        using var game = GameHost.InBase();
        var mount = game.Do(static () => Keeping.Give("TriceratopsA").Ride()!.battleEntity!);
        game.Run(1);
        var (thrower, other) = game.Do(() => (Beside("TriceratopsA", new(0, 0, -8)), Beside("PteranodonA", new(0, above, 10))));
        game.Frames(2);
        game.Do(() =>
        {
            thrower.Object.LookAt(mount.Position);
            other.Object.Position = mount.Position + new Vector3(0, above, 10);
            thrower.UseAbility(thrower.GetAbility<Toss>()!, mount);
        });
        game.Run(4);
        Assert.Equal((true, isStruck), game.Do(() => (mount.GetHP() < mount.GetMaxHP(), other.GetHP() < other.GetMaxHP())));

        BattleEntity Beside(string kind, Vector3 way)
        {
            var dino = DinoSpawner.SpawnAIDino(Keeping.Wild(kind, level: 14), null, mount.Position + way, Quaternion.Identity, true, isOwnedByPlayer: false);
            dino.DisableDinoAI();
            return dino.battleEntity!;
        }
    }

    [Fact]
    public void Nobody_leaps_over_a_trunk_over_which_a_spell_carries_him()
    {
        using var game = GameHost.InBase(texts: new Dictionary<string, string> { ["templates/Abilities/Swoop"] = """{ "Swoop": {} }""" });
        game.Do(static () => Assets.Load<DinoClass>("DinoClasses/Horned")!.spell2 = Assets.Template("Abilities/Swoop")!);
        var (mount, trunk) = BeforeTrunk(game, away: 20);
        game.Do(() =>
        {
            Game.LocalRider!.Object.Rotation = Turn.Look((trunk.Position - mount.Position).x0z());
            mount.Spells[1].BaseLevel = 1;
            trunk.Get<JumpObstacleInteractable>()!.OnInteraction();
        });
        game.Run(0.5f);
        game.Do(() => mount.UseAbility(mount.Spells[1], mount));
        game.Frames(2);
        Assert.False(game.Player.RunUntil(() => Leaps(mount) || mount.Carrier is null, 3));
        Assert.True(trunk.PointFromWorld(mount.Position).Z < -5);
    }

    static bool Leaps(BattleEntity mount) => mount.Animator!.GetBool(Animator.Hash("jumping"));

    static (BattleEntity Mount, SceneObject Trunk) BeforeTrunk(GameHost game, float away)
    {
        var mount = game.Do(static () => Keeping.Give("TriceratopsA").Ride()!.battleEntity!);
        game.Run(1);
        var trunk = game.Do(static () => Objects.First<JumpObstacleInteractable>()!.Object);
        game.Do(() => Game.LocalRider!.joyPawn.MoveTo(trunk.PointToWorld(new(1, 0, away))));
        game.Run(0.5f);
        return (mount, trunk);
    }

    [Fact]
    public void Whoever_is_tamed_in_the_air_comes_down()
    {
        using var game = GameHost.InBase(texts: new Dictionary<string, string> { ["templates/Abilities/Swoop"] = """{ "Swoop": {} }""" });
        var wild = game.Do(static () =>
        {
            Assets.Load<DinoClass>("DinoClasses/Horned")!.spell2 = Assets.Template("Abilities/Swoop")!;
            var place = Game.LocalRider!.Object.Position + new Vector3(0, 0, 8);
            return DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", level: 1), null, place, Quaternion.Identity, true, isOwnedByPlayer: false).battleEntity!;
        });
        game.Run(1);
        game.Do(() => wild.UseAbility(wild.Spells[1], wild));
        game.Run(0.5f);
        Assert.InRange(game.Do(() => HeightOf(wild.Position)), 3, 30);

        game.Do(() => TamingStateMachine.instance!.StartTamingProccess(wild.Dino!));
        game.Run(0.5f);
        Assert.InRange(game.Do(() => HeightOf(wild.Position)), -1, 1.5f);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Nobody_escapes_a_throw_because_he_chooses_a_mount_on_a_page(bool isRidden)
    {
        using var game = GameHost.InBase();
        var (mount, chosen) = game.Do(() =>
        {
            var (own, other) = (Keeping.Give("TriceratopsA"), Keeping.Give("StegosaurusA"));
            own.SetIsSaddled(true);
            other.SetIsSaddled(true);
            return (own.Ride()!.battleEntity!, isRidden ? own : other);
        });
        game.Run(1);
        game.Do(() => DinoIndexViewParent.instance!.ShowDinoInIndexView(chosen));
        game.Run(1);
        game.Do(() =>
        {
            var wild = DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", level: 14), null, mount.Position + 7 * Vector3.UnitZ, Quaternion.Identity, true, isOwnedByPlayer: false);
            mount.SetInCombat(true);
            wild.battleEntity!.UseAbility(wild.battleEntity.GetAbility<Toss>()!, mount);
        });
        Assert.True(game.Player.RunUntil(() => mount.Carrier is not null, 3));
        game.Run(0.3f);
        float health = game.Do(mount.GetHP);
        game.Do(static () => Objects.First<DinoIndexRideButton>()!.RideMounted());
        game.Run(2);
        Assert.Equal((mount, true), game.Do(() => (Game.LocalDinoBattleEntity, mount.GetHP() < health)));
    }

    static float HeightOf(Vector3 place) => place.Y - Terrain.Active!.Object.Position.Y - Terrain.Active.HeightAt(place);
}

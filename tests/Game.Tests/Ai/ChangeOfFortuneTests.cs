namespace PexloGames.Tests;

/// <summary>
/// Whatever a wild dinosaur is busy with, something may happen to the player at this very moment. Afterwards nobody stands still for
/// good, nobody is bitten who cannot be reached, and nothing belongs to a fight that is over.
/// </summary>
public sealed class ChangeOfFortuneTests : IDisposable
{
    static readonly Vector3 meadow = new(-90, 8, -158);

    /// <summary>The level from which on its attack on a mounted player is shown.</summary>
    const int strong = 12;

    /// <summary>How long its attack may be shown, with the moment that a walker has then to act.</summary>
    const float secondsOfFilm = 15;

    readonly GameHost game = GameHost.InBase();

    public ChangeOfFortuneTests() => game.Do(static () =>
    {
        GameManager.Instance!.cutsceneSequenceManager.battleCutsceneCooldown = 0;
        foreach (var scenery in Objects.All<MeshRenderer>()) scenery.Enabled = false; // nobody looks at it, and it takes time
    });

    public void Dispose() => game.Dispose();

    static Rider Rider => Game.LocalRider!;

    /// <summary>What it may be busy with. What is no state is a part of the attack.</summary>
    public static TheoryData<string> Pursuits =>
    [
        nameof(DinoAIState.Patrolling), nameof(DinoAIState.Alerted), nameof(DinoAIState.MonitorState), nameof(DinoAIState.Fleeing), nameof(DinoAIState.Eating),
        nameof(DinoAIState.MovingToPoint), nameof(DinoAIState.ReturnToSpawnState), nameof(TurningSubState), nameof(CutscenePlayingSubState),
        nameof(RoaringSubState), nameof(PausedSubState), nameof(AttackingSubState),
    ];

    [Theory]
    [MemberData(nameof(Pursuits))]
    public void Whatever_happens_to_the_player_a_wild_dinosaur_goes_on_sensibly(string pursuit)
    {
        game.Expect("has no habitat to return to");
        List<string> faults = [];
        (string Name, string? Mount, Action<Dino> Happens)[] changes =
        [
            ("mounts", null, _ => Ride("Trex")),
            ("dismounts", "Trex", _ => Rider.DismountInstant()),
            ("takes another mount", "Trex", _ => { Rider.DismountInstant(); Ride("StegosaurusA"); }),
            ("takes off", "PteranodonA", _ => Climb()),
            ("goes far away", "Trex", _ => Rider.joyPawn.MoveTo(meadow + new Vector3(120, 0, 60))),
            ("becomes invisible", null, _ => DevConsole.Instance!.Invisible(1)),
            ("reads a page that hides it", "Trex", wild => wild.Object.ActiveSelf = false),
            ("is left alone", null, wild => wild.DestroyDino()),
            ("loses his mount", "StegosaurusA", wild => Rider.CurrentBattleEntity.ApplyDamage(wild.battleEntity, 1000000)),
            ("dies", null, wild => Rider.CurrentBattleEntity.ApplyDamage(wild.battleEntity, 1000000)),
        ];
        bool isFight = pursuit.EndsWith("SubState");
        int halfSeconds = isFight ? 10 : 4;
        foreach (var (name, mount, happens) in isFight ? changes : changes[..^2]) // only who is attacked is killed
        {
            var wild = Meet(mount);
            Begin(wild, pursuit);
            var abandoned = game.Do(() => Rider.MountedDino);
            float health = 0;
            game.Do(() =>
            {
                happens(wild);
                wild.Object.ActiveSelf = true;
                MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
            });
            for (int i = 0; i < halfSeconds; i++)
            {
                game.Run(0.5f);
                if (i == 3) health = abandoned?.battleEntity!.CurrentHealth ?? 0; // a blow that has begun may still fall
                if (name == "takes off") game.Do(Climb); // the buttons of the fight take the stick away
            }
            game.Player.RunUntil(() => wild.Alive()?.AI!.currentAiState is AttackingState fight
                ? fight.attackTarget == Rider.CurrentBattleEntity : !Rider.CurrentBattleEntity.InCombat, 9);
            foreach (string fault in Faults(wild, name is "loses his mount" ? null : abandoned, health, isFight)) faults.Add($"{name}: {fault}");
            CleanUp(wild);
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_strikes_a_peaceful_one_or_one_that_vanishes_is_soon_out_of_the_fight(bool vanishes)
    {
        var peaceful = Meet("TriceratopsA");
        game.Do(() =>
        {
            peaceful.AI!.CanAttack = false;
            var fighter = Rider.CurrentBattleEntity;
            if (vanishes) fighter.UseBasicAttack(peaceful.battleEntity);
            else fighter.UseAbility(fighter.GetAbility<Abilities.Block>()!, peaceful.battleEntity);
            if (vanishes) peaceful.DestroyDino();
        });
        game.Frames(2);
        Assert.True(game.Do(() => Rider.CurrentBattleEntity.InCombat));
        game.Run(6);
        Assert.False(game.Do(() => Rider.CurrentBattleEntity.InCombat));
        CleanUp(peaceful);
    }

    IEnumerable<string> Faults(Dino wild, Dino? abandoned, float itsHealth, bool isFight)
    {
        if (game.Do(() => Rider.MountedDino is not null && Rider.battleEntity.CurrentHealth < Rider.battleEntity.GetMaxHP()))
            yield return "he was bitten in the saddle";
        if (game.Do(() => Rider.MountedDino != abandoned && abandoned.Alive()?.battleEntity!.CurrentHealth < itsHealth))
            yield return "the mount he left was bitten";

        if (game.Do(() => Rider.joyPawn.currentHeightAboveGround > 5) && abandoned?.battleEntity!.CurrentHealth is { } before)
        {
            if (isFight) game.Run(4);
            if (game.Do(() => abandoned.battleEntity!.CurrentHealth < before)) yield return "he was bitten high in the air";
            if (game.Do(() => abandoned.battleEntity!.InCombat)) yield return "he is still hunted high in the air";
        }

        if (game.Do(() => wild.Alive()?.AI!.currentAiState is AttackingState))
        {
            var (place, fighter) = game.Do(() => (wild.Object.Position, Rider.CurrentBattleEntity));
            float health = fighter.CurrentHealth;
            if (game.Do(() => ((AttackingState)wild.AI!.currentAiState!).attackTarget != fighter)) yield return "it attacks somebody else than who fights";
            if (!game.Player.RunUntil(() => fighter.CurrentHealth < health || Vector3.Distance(place, wild.Object.Position) > 1
                || wild.AI!.currentAiState is not AttackingState, secondsOfFilm))
                yield return "it stands still in the fight";
        }
        else if (game.Do(() => Rider.CurrentBattleEntity is { InCombat: true } or { IsBeingTargetted: true })) yield return "he fights nobody";
    }

    Dino Meet(string? mount)
    {
        var wild = game.Do(() =>
        {
            if (mount is not null) Ride(mount);
            var blueprint = Keeping.Wild("TriceratopsA", level: strong);
            return DinoSpawner.SpawnAIDino(blueprint, null, meadow, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Do(() => Rider.joyPawn.MoveTo(meadow + new Vector3(0, 0, 12)));
        game.Frames(3);
        return wild;
    }

    void Begin(Dino wild, string pursuit)
    {
        var mind = wild.AI!;
        game.Do(() =>
        {
            switch (pursuit)
            {
                case nameof(DinoAIState.Patrolling): mind.StartPatrolling(); break;
                case nameof(DinoAIState.Alerted): mind.StartAlert(); break;
                case nameof(DinoAIState.MonitorState): mind.StartMonitoring(Rider); break;
                case nameof(DinoAIState.Fleeing): mind.StartFleeing(Rider); break;
                case nameof(DinoAIState.Eating): mind.Graze(); break;
                case nameof(DinoAIState.MovingToPoint): mind.StartMovingToPoint(meadow + Vector3.UnitX * 10); break;
                case nameof(DinoAIState.ReturnToSpawnState): mind.StartGoBackToSpawnState(Rider); break;
                case nameof(PausedSubState):
                    mind.StartAttacking(Rider, showCutscene: false);
                    MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
                    break;
                default: mind.StartAttacking(Rider, showCutscene: pursuit is nameof(TurningSubState) or nameof(CutscenePlayingSubState)); break;
            }
        });
        if (!pursuit.EndsWith("SubState")) return;

        Assert.True(game.Player.RunUntil(() => mind.currentAiState is AttackingState { attackingSubState: { } part } && part.GetType().Name == pursuit, 6));
        game.Run(0.3f);
    }

    void CleanUp(Dino wild)
    {
        bool hasFallen = game.Do(() => Rider.CurrentBattleEntity.IsDead || GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying);
        game.Do(() =>
        {
            wild.Alive()?.DestroyDino();
            DevConsole.Instance!.Visible(1);
            if (Rider.Object.Get<HeldStick>() is { } stick) stick.Direction = default;
            if (Rider.joyPawn.isFlying) Rider.joyPawn.ExitFlying();
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        game.Player.RunUntil(() => !Rider.joyPawn.isFlying && !Rider.CurrentBattleEntity.IsDead
            && GameManager.Instance!.cutsceneSequenceManager is { CutscenePlaying: false }, 40);
        Assert.Equal("False False False",
            game.Do(() => $"{Rider.joyPawn.isFlying} {Rider.CurrentBattleEntity.IsDead} {GameManager.Instance!.cutsceneSequenceManager.CutscenePlaying}"));
        game.Run(hasFallen ? 2.2f : 0.3f); // the view comes back a little after the film
        game.Do(() =>
        {
            Rider.DismountInstant();
            foreach (var left in BattleEntity.All.ToArray()) left.Dino?.DestroyDino();
        });
        game.Run(0.2f);
        game.Do(() => Rider.battleEntity.Revive(100000));
    }

    static void Climb()
    {
        var stick = Rider.Object.Get<HeldStick>() ?? Rider.Object.Add<HeldStick>();
        stick.Direction = Vector3.UnitY;
        Rider.joyPawn.flyingInput = stick;
    }

    static void Ride(string kind) => Keeping.Saddle(kind, level: 5);
}

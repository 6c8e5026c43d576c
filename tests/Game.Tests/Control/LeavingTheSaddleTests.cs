namespace PexloGames.Tests;

/// <summary>Somebody sends the dinosaur home that the player rides, whatever he is doing on it.</summary>
public sealed class LeavingTheSaddleTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();
    readonly Rider rider;
    readonly PlayerDino flyer, other;

    public LeavingTheSaddleTests()
    {
        (rider, flyer, other) = game.Do(() => (Game.LocalRider!, Add("PteranodonA"), Add("TriceratopsA")));
        game.Run(1);
        game.Do(() => flyer.Ride());
        game.Run(1);

        static PlayerDino Add(string species)
        {
            var dino = Keeping.Give(species);
            dino.SetIsSaddled(true);
            return dino;
        }
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void In_the_lake_it_does_not_rear_up_with_the_steep_ground()
    {
        float upright = game.Do(static () =>
        {
            var land = Terrain.Active!;
            var steepest = Enumerable.Range(12, 40).Select(z => new Vector3(11, 0, z)).Select(place => place with { Y = land.Object.Position.Y + land.HeightAt(place) })
                .Where(static place => place.Y < -0.5f).MinBy(place => land.NormalAt(place).Y);
            var wader = new SceneObject("Wader") { Position = steepest };
            var before = Quaternion.Identity;
            TerrainUtility.UpdateInclineRotation(wader, default, ref before, 90, isFlying: false);
            return wader.Up.Y;
        });
        Assert.Equal(1, upright, 3);
    }

    [Fact]
    public void Whoever_walks_slowly_down_from_a_slope_or_turns_on_it_leans_as_the_ground_does()
    {
        const float slope = 0.93f, level = 0.998f, length = 15, pace = 0.03f;

        var (walker, way) = game.Do(static () =>
        {
            var land = Terrain.Active!;
            var (from, way) = (from x in Enumerable.Range(-40, 80)
                               from z in Enumerable.Range(-40, 80)
                               let place = Stroll.OnGround(new(5 * x, 0, 5 * z))
                               let normal = land.NormalAt(place)
                               where place.Y > 5 && normal.Y < slope
                               let down = (normal with { Y = 0 }).Normalised()
                               where Enumerable.Range(0, 5).All(i => land.NormalAt(place + (length - i) * down).Y > level)
                               select (place, down)).First();
            var walker = new SceneObject("Walker") { Position = from, Rotation = Turn.Look(way) };
            (walker.Add<RotateOnIncline>().inclineRotationPerUpdate, walker.Get<RotateOnIncline>()!.delayBetweenUpdates) = (0.8f, 0);
            return (walker, way);
        });
        game.Run(1);
        AssertLeans();
        for (int i = 0; i < 40; i++)
        {
            game.Do(() => walker.Rotation = Turn.Yaw(3) * walker.Rotation);
            game.Frames(1);
        }
        game.Run(1);
        AssertLeans();
        for (float gone = 0; gone < length; gone += pace)
        {
            game.Do(() => walker.Position = Stroll.OnGround(walker.Position + pace * way));
            game.Frames(1);
        }
        AssertLeans();

        void AssertLeans() => game.Do(() =>
        {
            var settled = new SceneObject("Settled") { Position = walker.Position, Rotation = Turn.Yaw(Turn.Angles(walker.Rotation).Y) };
            var before = settled.Rotation;
            TerrainUtility.UpdateInclineRotation(settled, default, ref before, 180, isFlying: false);
            Assert.InRange(Numbers.Angle(walker.Up, settled.Up), 0, 3);
        });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_falls_on_a_steep_slope_lies_on_it(bool isMount)
    {
        const float steepest = 0.8f, steep = 0.9f;

        var fallen = game.Do(() =>
        {
            var land = Terrain.Active!;
            var place = (from x in Enumerable.Range(-40, 80)
                         from z in Enumerable.Range(-40, 80)
                         let ground = Stroll.OnGround(new(5 * x, 0, 5 * z))
                         where ground.Y > 5 && land.NormalAt(ground).Y is > steepest and < steep && Navigation.Sample(ground, out _, 0.5f)
                         select ground).First();
            var across = Turn.Look(Vector3.Cross(Vector3.UnitY, land.NormalAt(place)) with { Y = 0 });
            if (!isMount) return DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", 1), null, place, across, worldPositionStays: true, isOwnedByPlayer: false);

            other.Ride();
            rider.joyPawn.MoveTo(place);
            rider.MountedDino!.Object.Rotation = across;
            return rider.MountedDino;
        });
        game.Run(1);
        game.Do(() => fallen.battleEntity!.ApplyDamage(fallen.battleEntity, 100000));
        game.Run(2);
        Assert.InRange(game.Do(() => Numbers.Angle(fallen.Object.Up, Terrain.Active!.NormalAt(fallen.Object.Position))), 0, 1);
    }

    /// <summary>Beside a dinosaur on a slope, the ground lies as deep as below a bridge.</summary>
    [Theory]
    [InlineData(1.8f, 0)]
    [InlineData(5, 5)]
    public void Whoever_comes_down_beside_it_stands_on_the_ground_unless_it_flies(float above, float left)
    {
        var ground = game.Do(() => Stroll.OnGround(rider.Object.Position));
        Assert.Equal(ground.Y + left, game.Do(() => LandingPlace.OnGround(ground + above * Vector3.UnitY).Y), 0.1f);
    }

    [Fact]
    public void Nobody_gets_off_through_the_fence_of_the_pen()
    {
        var mount = game.Do(() => rider.MountedDino!);
        game.Do(() =>
        {
            var pen = PenManager.Instance!.pen!.Object.Position;
            int times = 0;
            for (int x = -24; x <= 24; x += 2)
                for (int z = -24; z <= 24; z += 2)
                {
                    if (!Navigation.Sample(pen + new Vector3(x, 0, z), out var place, 2)) continue;

                    (rider.Object.Position, rider.Object.Rotation) = (place, Turn.Yaw(30 * x + 50 * z));
                    if (!Navigation.IsStraight(place, LandingPlace.Choose(mount.mountingNode).Ground, Navigation.AllAreas)) times++;
                }
            Assert.InRange(times, 0, 1); // in one corner there is no other room
        });
    }

    [Fact]
    public void Nobody_gets_off_into_somebody_who_stands_beside_the_dinosaur()
    {
        const float elbowRoom = 0.8f;

        game.Do(() =>
        {
            var node = rider.MountedDino!.mountingNode;
            var free = LandingPlace.Choose(node).Ground;
            Objects.First<Villager>()!.Object.Position = free;
            Assert.InRange(Vector3.Distance(free, LandingPlace.Choose(node).Ground), elbowRoom, 8);
        });
    }

    [Fact]
    public void A_charge_ends_when_he_gets_off()
    {
        game.Do(() => other.Ride());
        game.Run(1);
        var mount = game.Do(() => rider.MountedDino!.battleEntity!);
        game.Do(() =>
        {
            var charge = mount.Spells.First(static spell => spell is Charge);
            charge.BaseLevel = 1;
            mount.UseAbility(charge, mount);
        });
        game.Run(1);
        Assert.IsType<Charge>(game.Do(() => mount.CurrentSpell));
        game.Do(rider.Dismount);
        Assert.Null(game.Do(() => mount.CurrentSpell));
    }

    [Fact]
    public void On_a_slope_it_stays_as_it_stood_under_him()
    {
        var mount = game.Do(() =>
        {
            SceneObject slope = new("Slope") { Position = new(-145, 5.5f, 126) };
            PlayerSpawner.instance!.MovePlayerToPosition(slope);
            return rider.MountedDino!;
        });
        game.Player.Hold(Key.W, 0.6f);
        game.Run(1);
        var stood = mount.Object.Rotation;
        Assert.InRange(mount.Object.Up.Y, 0, 0.99f);

        game.Do(rider.Dismount);
        game.Run(3);
        Assert.Null(rider.MountedDino);
        Assert.InRange(Turn.Between(stood, mount.Object.Rotation), 0, 1);
    }

    [Fact]
    public void Whoever_was_hidden_with_his_dinosaur_is_seen_when_he_has_left_it()
    {
        var mount = game.Do(() => rider.MountedDino!);
        Action[] ways = [rider.DismountInstant, rider.Dismount, () => mount.battleEntity!.ApplyDamage(rider.battleEntity!, 1e6f)];
        foreach (var leave in ways)
        {
            game.Do(() =>
            {
                if (rider.MountedDino is null) rider.MountInstant(mount);
                Dither.Set(mount.Object, 1);
            });
            game.Frames(2);
            Assert.True(IsGone());
            game.Do(leave);
            Assert.True(game.Player.RunUntil(() => rider.baseModelRef.GetAbove<Dino>() is null, 5));
            game.Frames(1);
            Assert.False(IsGone());
            game.Run(3);
        }

        bool IsGone() => game.Do(() => rider.baseModelRef.GetAllBelow<SkinnedRenderer>().All(static skin => Dither.IsSeenThrough(skin)));
    }

    [Fact]
    public void What_happens_to_a_waiting_dinosaur_does_not_happen_to_him()
    {
        var waiting = game.Do(() => rider.MountedDino!.battleEntity!);
        game.Do(rider.DismountInstant);
        game.Run(1);
        game.Do(() =>
        {
            waiting.ApplyBuff(Buff.Haste, 5);
            waiting.ApplyBuff(Buff.Stun, 1);
        });
        game.Run(0.3f);
        Assert.Equal((1, false), game.Do(() => (rider.joyPawn.SpeedBuff, rider.joyPawn.Stunned)));
        game.Run(1);
        Assert.Equal((1, false), game.Do(() => (rider.joyPawn.SpeedBuff, rider.joyPawn.Stunned)));
    }

    [Fact]
    public void A_dinosaur_that_is_hurt_while_it_steps_aside_for_him_does_not_turn_on_him()
    {
        var own = game.Do(() => rider.MountedDino!);
        game.Do(rider.DismountInstant);
        game.Do(() => own.AI!.StartMovingToPoint(own.Object.Position + own.Object.Forward * 10));
        game.Run(0.5f);
        game.Do(() => own.battleEntity!.ApplyDamage(own.battleEntity, 5));
        game.Frames(2);
        Assert.Equal(DinoAIState.MovingToPoint, own.AI!.aiState);
    }

    public static TheoryData<string, string> Cases => new MatrixTheoryData<string, string>(
        ["flying", "getting on", "getting off", "on foot", "falling", "defeated", "in a film", "in a menu"],
        ["another ridden", "another played", "the story"]);

    [Theory]
    [MemberData(nameof(Cases))]
    public void He_stands_on_the_ground_or_rides_the_next_one(string doing, string by)
    {
        Begin(doing);
        game.Do(() => Send(by));
        if ((doing, by) != ("defeated", "the story")) game.Do(AssertAgrees); // there it lies until he is carried home
        if (doing == "in a film") Assert.False(rider.joyPawn.CanMove);

        game.Run(doing is "defeated" or "in a film" ? 15 : 2);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        game.Run(1);
        game.Do(AssertAgrees);
        var from = rider.Object.Position;
        game.Player.Hold(Key.W, 1);
        game.Do(() => Assert.InRange(Vector3.Distance(from, rider.Object.Position), 1, 20));
        game.Do(() => rider.joyPawn.SetPath(from));
        game.Run(0.5f);
        game.Do(AssertAgrees);

        void AssertAgrees()
        {
            var home = HabitatManager.Instance.GetDinoFromHabitat(flyer.FacilityEntityID);
            Assert.Equal([home], Objects.All<Dino>().Where(dino => dino.dinoBlueprint == flyer && dino.Object.Layer != (int)Layers.Widgets));
            Assert.True(flyer.CurrentHealth > 0);
            Assert.Equal(by.StartsWith("another") ? other : null, Game.CurrentOutOfHabitatDino?.dinoBlueprint);
            Assert.Equal(rider.MountedDino?.saddleNode ?? rider.Object, rider.riderAnim.Object.Parent);
            Assert.Equal((false, false), (rider.isInTransition, rider.joyPawn.isFlying));
            Assert.True(Navigation.Sample(rider.Object.Position, out _, 0.5f));
        }
    }

    [Theory]
    [InlineData("getting on", true)]
    [InlineData("getting off", false)]
    [InlineData("flying", true)]
    public void A_journey_does_not_wait_for_a_climb(string doing, bool rides)
    {
        Begin(doing);
        game.Travel(SceneNames.JUNGLE_SCENE);
        var arrived = rider.Object.Position;
        game.Run(2);
        game.Do(() =>
        {
            Assert.InRange(Vector3.Distance(arrived, rider.Object.Position), 0, 1);
            Assert.Equal((rides ? flyer : null, false), (Game.CurrentOutOfHabitatDino?.dinoBlueprint, rider.joyPawn.isFlying));
            Assert.Equal(rider.MountedDino?.saddleNode ?? rider.Object, rider.riderAnim.Object.Parent);
        });
    }

    void Begin(string doing)
    {
        switch (doing)
        {
            case "flying" or "falling":
                Climb(1, 2);
                Climb(0, 0.5f);
                Assert.True(rider.joyPawn.isFlying);
                if (doing == "flying") break;
                game.Do(rider.joyPawn.ExitFlying);
                game.Run(0.2f);
                break;
            case "getting on" or "getting off" or "on foot":
                game.Do(rider.Dismount);
                game.Run(0.3f);
                if (doing == "getting off") break;
                game.Run(2);
                if (doing == "on foot") break;
                game.Do(() => rider.Mount(rider.lastMountedDino!));
                game.Run(0.3f);
                Assert.True(rider.isInTransition);
                break;
            case "defeated":
                game.Do(() => Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 1e6f));
                game.Run(1);
                break;
            case "in a film":
                game.Do(() => Objects.First<CutsceneSequenceManager>()!.PerformLookAtSequence(Objects.Named("Lake road")!, rider));
                game.Run(0.5f);
                break;
            case "in a menu":
                game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
                game.Run(1);
                break;
        }
    }

    void Climb(float push, float seconds)
    {
        game.Do(() => rider.joyPawn.flyingInput = new SceneObject("Stick").Add<HeldStick>());
        ((HeldStick)rider.joyPawn.flyingInput!).Direction = new(0, push, 0);
        game.Run(seconds);
    }

    void Send(string by)
    {
        switch (by)
        {
            case "another ridden" or "another played":
                HabitatManager.Instance.MoveOutOfHabitat(other.FacilityEntityID, rider, progressQuest: false, playAsWild: by == "another played");
                break;
            case "the story": new ReturnMountedDinoToHabitatActivation().Activate(); break;
        }
    }
}

namespace PexloGames.Tests;

/// <summary>What stands between the camera and the player, anywhere in the land.</summary>
public class SightTests
{
    const int places = 34;

    /// <summary>Less than that of a thing is left where it is see-through enough.</summary>
    const float seenThrough = 0.3f;

    [Theory]
    [InlineData(null, 1)]
    [InlineData("VelociraptorA", 1)]
    [InlineData("BrontosaurusA", 3)]
    public void Half_a_second_after_he_came_anywhere_the_rider_sees_his_own_head(string? mount, int evolution)
    {
        using var game = GameHost.InBase();
        if (mount is not null) Ride(game, mount, evolution);
        List<string> hidden = [];
        foreach (string area in new[] { "Base", "Jungle", "Snow" })
        {
            if (area != "Base") Travel(game, area);
            game.SendHerdsAway();
            var gate = game.Do(() => Game.LocalRider!.Object.Position);
            for (int i = 0; i < places; i++)
            {
                game.Do(() => PutOnWay(gate));
                game.Run(0.5f);
                if (game.Do(WhatHidesHead) is { } hindrance) hidden.Add($"{area} {game.Do(() => Game.LocalRider!.Object.Position)}: {hindrance}");
            }
        }
        Assert.True(hidden.Count == 0, $"{hidden.Count} places\n" + string.Join('\n', hidden));
    }

    [Theory]
    [InlineData(null, 1)]
    [InlineData("VelociraptorA", 1)]
    [InlineData("TriceratopsA", 2)]
    public void With_a_wall_behind_him_he_sees_more_than_his_own_back(string? mount, int evolution)
    {
        const int walls = 30;
        const float edge = 0.05f, nearest = 2;

        using var game = GameHost.InBase();
        if (mount is not null) Ride(game, mount, evolution);
        List<string> faults = [];
        for (int i = 0; i < walls; i++)
        {
            game.Do(PutBeforeWall);
            game.Run(2);
            game.Do(() =>
            {
                var head = Game.LocalRider!.trackingPoints.Get(Point.Head).Position;
                var (seen, away) = (Camera.Main!.ToViewport(head), Vector3.Distance(head, Camera.Main.Object.Position));
                if (seen is not { X: > edge and < 1 - edge, Y: > edge and < 1 - edge, Z: > 0 } || away < nearest)
                    faults.Add($"{Game.LocalRider.Object.Position}, looking at {Turn.Angles(Game.LocalRider.Object.Rotation).Y:0}: at {seen}, {away} away");
            });
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Who_looks_down_from_above_before_a_wall_sees_no_picture_on_its_head()
    {
        const int walls = 12;

        using var game = GameHost.InBase();
        var view = game.Do(static () => GameCamera.Instance.riderCameras!.walkingFreeCam.yAxis);
        for (int i = 0; i < walls; i++)
        {
            game.Do(() =>
            {
                PutBeforeWall();
                view.value = 0;
            });
            game.Run(1.5f);
            game.Do(() => view.value = 1);
            for (int frame = 0; frame < 30; frame++)
            {
                game.Frames(1);
                Assert.True(game.Do(static () => Camera.Main!.Object.Up.Y) > 0);
            }
        }
    }

    [Theory]
    [InlineData("Trex", 3)]
    [InlineData("TriceratopsA", 3)]
    [InlineData("BrontosaurusA", 3)]
    [InlineData("VelociraptorA", 1)]
    public void Who_has_got_off_sees_more_of_the_land_than_of_his_mount(string mount, int evolution)
    {
        using var game = GameHost.InBase(withHerds: true);
        Ride(game, mount, evolution);
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Meadow") { Position = new(-145, 5.5f, 126) }));
        game.Run(1);
        game.Do(() => Game.LocalRider!.Dismount());
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Run(0.75f);
        Assert.InRange(game.Do(() => WidthInPicture(Footprint.Of(Game.LocalRider!.lastMountedDino!.Object))), 0, 0.36f);
    }

    [Theory]
    [InlineData(4, 3), InlineData(8, 9), InlineData(5, 9)]
    public void Who_has_got_off_is_in_the_picture_in_a_window_of_any_shape(float wide, float high)
    {
        using var game = GameHost.InBase(withHerds: true);
        Ride(game, "TriceratopsA", 1);
        game.Do(() =>
        {
            Camera.Main!.Aspect = wide / high;
            PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity);
        });
        game.Run(1);
        game.Do(() => Game.LocalRider!.Dismount());
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: null, isInTransition: false }, 5));
        game.Run(2);
        Assert.InRange(game.Do(() => Camera.Main!.ToViewport(Game.LocalRider!.trackingPoints.Get(Point.Head).Position).X), 0.2f, 0.8f);
    }

    [Theory]
    [InlineData("TriceratopsA", 1, 120)]
    [InlineData("BrontosaurusA", 3, 120)]
    [InlineData("VelociraptorA", 1, 120)]
    [InlineData("PteranodonA", 1, 180)]
    [InlineData("Trex", 2, 180)]
    public void Getting_off_and_on_he_stays_in_a_picture_that_turns_without_a_jerk(string mount, int evolution, float degreesAside)
    {
        const float edge = 0.03f, mostFaster = 0.7f; // of the picture's width; degrees in a frame, more than in the one before
        const float nearest = 1.8f;

        using var game = GameHost.InBase();
        Ride(game, mount, evolution);
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 5.5f, 126)), Turn.Yaw(30)));
        game.Run(1);
        List<string> faults = [];
        game.Do(rider.Dismount);
        Watch("off", 200);

        game.Do(() => GameCamera.Instance.TurnView(degreesAside)); // to somebody who stands there
        game.Run(1.5f);
        game.Do(() => rider.mountingController.Mount(rider.lastMountedDino!));
        Watch("on", 100);
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Watch(string way, int frames)
        {
            var (before, turned) = (game.Do(Forward), 0f);
            for (int frame = 0; frame < frames; frame++)
            {
                game.Frames(1);
                var now = game.Do(Forward);
                float turns = Numbers.Angle(before, now), seen = game.Do(() => Camera.Main!.ToViewport(rider.riderAnim.Object.Position).X);
                if (turns - turned > mostFaster && !rider.isInTransition) faults.Add($"{way}, frame {frame}: turns {turns:0.0} degrees after {turned:0.0}");
                if (seen < edge || seen > 1 - edge) faults.Add($"{way}, frame {frame}: he is at {seen:P0}");
                float away = game.Do(() => Vector3.Distance(Camera.Main!.Object.Position, rider.riderAnim.Object.Position));
                if (away < nearest) faults.Add($"{way}, frame {frame}: he is {away:0.0} away");
                (before, turned) = (now, turns);
            }
        }

        static Vector3 Forward() => Camera.Main!.Object.Forward;
    }

    [Fact]
    public void The_view_sets_out_gently_when_he_gets_off()
    {
        using var game = GameHost.InBase(withHerds: true);
        Ride(game, "TriceratopsA", 2);
        game.Do(() => Input.Set(Key.R, true));
        var before = game.Do(View);
        for (int i = 0; i < 20; i++)
        {
            game.Frames(1);
            if (i == 1) game.Do(() => Input.Set(Key.R, false));
            var now = game.Do(View);
            Assert.InRange(Vector3.Distance(before.Position, now.Position), 0, 0.15f);
            Assert.InRange(Numbers.Angle(before.Forward, now.Forward), 0, 0.5f);
            before = now;
        }
        Assert.True(game.Do(() => Game.LocalRider!.mountingController.IsGettingOff));

        static (Vector3 Position, Vector3 Forward) View() => (Camera.Main!.Object.Position, Camera.Main.Object.Forward);
    }

    /// <summary>After a ride, the view turns to what he could gather, and comes past his mount or through it.</summary>
    [Theory]
    [InlineData("VelociraptorA", 1)]
    [InlineData("TriceratopsA", 1)]
    [InlineData("BrontosaurusA", 3)]
    [InlineData("PteranodonA", 1)]
    public void Getting_off_and_on_he_never_sees_his_mount_cut_open(string mount, int evolution)
    {
        const int things = 8;
        const float nearest = 0.2f, cutAway = 0.7f, solid = 0.5f;

        using var game = GameHost.InBase();
        Ride(game, mount, evolution);
        var all = game.Do(() => Objects.All<CraftingResource>().Where(thing => thing.Object.IsActive).ToArray());
        var rider = game.Do(() => Game.LocalRider!);
        var own = game.Do(() => rider.MountedDino!);
        var body = own.dinoMeshRenderer!;
        List<string> faults = [];
        for (int i = 0; i < things; i++)
        {
            var thing = all[i * all.Length / things];
            game.Do(() =>
            {
                var beside = Vector3.Transform(Vector3.UnitZ * (2 + Footprint.Of(own.Object).Radius), Turn.Yaw(i * 100));
                PutAt(Stroll.OnGround(thing.Object.Position + beside), Turn.Yaw(i * 70));
            });
            game.Run(1);
            game.Do(() => GameCamera.Instance.TurnView(i * 90));
            game.Run(0.3f);
            game.Do(rider.Dismount);
            Watch($"off at {thing.Object.Name}", 180);
            game.Do(() => rider.mountingController.Mount(own));
            Watch($"on at {thing.Object.Name}", 90);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Watch(string way, int frames)
        {
            for (int frame = 0; frame < frames; frame++)
            {
                game.Frames(1);
                game.Do(() =>
                {
                    var (eye, left) = (Camera.Main!, 1 - body.OwnMaterials[0].Float("_DitherAmount"));
                    float room = MathF.Max(nearest, cutAway * eye.View.ClearanceFor(body.Object));
                    if (left > solid && Skin.IsNear(body, eye.Object.Position, eye.Object.Position, room)) faults.Add($"{way}, frame {frame}: {left:P0} are left");
                });
            }
        }
    }

    /// <summary>The page still covers the picture when he sits on it already.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_is_in_the_saddle_at_once_does_not_see_his_mount_from_within(bool isWild)
    {
        const float nearest = 0.3f;

        using var game = GameHost.InBase();
        var own = game.Do(static () =>
        {
            var record = Keeping.Give("BrontosaurusB", 1);
            record.SetIsSaddled(true);
            PutAt(Stroll.OnGround(new(-5, 0, -82)), Turn.Yaw(90));
            return record;
        });
        List<string> faults = [];
        for (int turn = 0; turn < 4; turn++)
        {
            game.Run(1);
            game.Do(() => GameCamera.Instance.TurnView(turn * 90));
            game.Run(0.5f);
            game.Do(() => isWild ? own.PlayAs() : own.Ride());
            for (int frame = 0; frame < 60; frame++)
            {
                game.Frames(1);
                var eye = game.Do(static () => Camera.Main!.Object.Position);
                if (game.Do(() => Skin.IsNear(Game.CurrentMountedDino!.dinoMeshRenderer!, eye, eye, nearest))) faults.Add($"turned {turn * 90}, frame {frame}");
            }
            game.Do(() =>
            {
                Game.LocalRider!.DismountInstant();
                HabitatManager.Instance.ReturnToHabitat(Game.CurrentOutOfHabitatDino!);
            });
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void When_he_turns_to_his_work_the_view_does_not_swing_round_with_him()
    {
        const float mostWasted = 10; // degrees there and back

        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            var ore = Objects.All<CraftingResource>().First(static thing => thing.Object.Name.StartsWith("Iron") && thing.Object.IsActive);
            PutAt(Stroll.OnGround(ore.Object.Position + new Vector3(0, 0, 3)), Turn.Yaw(140));
        });
        game.Run(2);
        game.Do(static () => Game.LocalRider!.riderAnim.Object.Rotation = Turn.Yaw(-90) * Game.LocalRider.riderAnim.Object.Rotation);
        game.Run(0.5f);
        game.Do(static () => Input.Set(Key.Space, true));
        Vector3 Looks() => game.Do(static () => Camera.Main!.Object.Forward) with { Y = 0 };
        var before = Looks();
        float turned = 0, moved = 0;
        for (int frame = 0; frame < 150; frame++)
        {
            game.Frames(1);
            float step = Numbers.AngleAbout(before, Looks(), Vector3.UnitY);
            (turned, moved, before) = (turned + step, moved + MathF.Abs(step), Looks());
        }
        Assert.InRange(moved - MathF.Abs(turned), 0, mostWasted);
    }

    /// <summary>Between trees he has to get off behind it.</summary>
    [Fact]
    public void Wherever_he_gets_off_a_long_mount_it_soon_stands_there_whole()
    {
        using var game = GameHost.InBase();
        Ride(game, "BrontosaurusB", 1);
        var rider = game.Do(() => Game.LocalRider!);
        var own = game.Do(() => rider.MountedDino!);
        List<string> ghosts = [];
        for (int i = 0; i < 24; i++)
        {
            game.Do(() =>
            {
                if (rider.MountedDino is null) rider.MountInstant(own);
                PutAt(Stroll.OnGround(new(-36 + i * 3, 0, -82)), Turn.Yaw(-5 + i * 5));
            });
            game.Run(1);
            game.Player.Hold(Key.W, 2.6f);
            game.Run(0.3f);
            game.Do(rider.Dismount);
            Assert.True(game.Player.RunUntil(() => rider.IsOnFoot, 5));
            game.Run(10);
            if (game.Do(() => Dither.ShareOf(own.Object) > 0.9f)) ghosts.Add($"{i} {game.Do(() => rider.Object.Position)}");
        }
        Assert.True(ghosts.Count == 0, string.Join('\n', ghosts));
    }

    /// <summary>The view comes past its neck, its saddle and its tail, and beside a thing to gather it turns, and the mount steps aside.</summary>
    [Theory]
    [InlineData("StegosaurusA", 2)]
    [InlineData("BrontosaurusB", 1)]
    [InlineData("Mosasaurus", 1)]
    public void Wherever_he_gets_off_and_on_his_mount_neither_blinks_nor_shows_its_inside(string mount, int evolution)
    {
        const int rides = 16;
        const float gone = 0.7f, seen = 0.3f, shortest = 1, touches = 0.1f;

        using var game = GameHost.InBase();
        Ride(game, mount, evolution);
        var things = game.Do(() => Objects.All<CraftingResource>().Where(thing => thing.Object.IsActive).ToArray());
        var rider = game.Do(() => Game.LocalRider!);
        var own = game.Do(() => rider.MountedDino!);
        var gate = game.Do(() => rider.Object.Position);
        List<string> faults = [];
        for (int i = 0; i < rides; i++)
        {
            game.Do(() =>
            {
                var beside = Vector3.Transform(Vector3.UnitZ * (1.5f + Footprint.Of(own.Object).Radius), Turn.Yaw(i * 100));
                if (i % 2 == 0) PutOnWay(gate);
                else PutAt(Stroll.OnGround(things[i * things.Length / rides].Object.Position + beside), Turn.Yaw(i * 70));
            });
            game.Run(1);
            if (i % 4 > 1) game.Do(() => GameCamera.Instance.TurnView(i * 50));
            game.Run(0.3f);
            game.Do(rider.Dismount);
            Watch($"off, {i}", 4);
            game.Do(() => rider.mountingController.Mount(own));
            Watch($"on, {i}", 2);
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void Watch(string way, float seconds)
        {
            bool isGone = false;
            float shown = 10;
            for (int frame = 0; frame < seconds * Time.FramesPerSecond; frame++)
            {
                game.Frames(1);
                var (share, eye) = game.Do(() => (Dither.ShareOf(own.Object), Camera.Main!.Object.Position));
                bool was = isGone;
                isGone = share > (was ? seen : gone);
                if (isGone && !was && shown < shortest) faults.Add($"{way}: vanishes again after {shown:0.0} s");
                shown = isGone ? 0 : shown + Time.FrameSeconds;
                if (share < 0.5f && game.Do(() => Skin.IsNear(own.dinoMeshRenderer!, eye, eye, touches))) faults.Add($"{way}, frame {frame}: the view is in it");
            }
        }
    }

    /// <summary>Also the third time beside the same thing.</summary>
    [Theory]
    [InlineData("VelociraptorA")]
    [InlineData("TriceratopsA")]
    public void Whenever_he_gets_off_beside_something_to_gather_his_mount_soon_stands_there_whole(string mount)
    {
        const int things = 6, times = 3;

        using var game = GameHost.InBase();
        Ride(game, mount, 1);
        var all = game.Do(() => Objects.All<CraftingResource>().Where(thing => thing.Object.IsActive).ToArray());
        var rider = game.Do(() => Game.LocalRider!);
        var own = game.Do(() => rider.MountedDino!);
        List<string> ghosts = [];
        for (int i = 0; i < things * times; i++)
        {
            var thing = all[i / times * all.Length / things];
            game.Do(() =>
            {
                if (rider.MountedDino is null) rider.MountInstant(own);
                var beside = Vector3.Transform(Vector3.UnitZ * (1.5f + Footprint.Of(own.Object).Radius), Turn.Yaw(i * 100));
                PutAt(Stroll.OnGround(thing.Object.Position + beside), Turn.Yaw(i * 70));
            });
            game.Run(1);
            game.Do(rider.Dismount);
            Assert.True(game.Player.RunUntil(() => rider.IsOnFoot, 5));
            game.Run(5);
            if (game.Do(() => Dither.IsSeenThrough(own.dinoMeshRenderer!))) ghosts.Add($"{thing.Object.Name} {thing.Object.Position}, time {i % times + 1}");
        }
        Assert.True(ghosts.Count == 0, string.Join('\n', ghosts));
    }

    [Fact]
    public void Who_stays_beside_something_to_gather_sees_his_mount_whole_however_often_it_is_in_the_way()
    {
        using var game = GameHost.InBase();
        Ride(game, "VelociraptorA", 1);
        var rider = game.Do(() => Game.LocalRider!);
        var own = game.Do(() => rider.MountedDino!);
        game.Do(() => PutAt(Stroll.OnGround(Objects.First<CraftingResource>()!.Object.Position + new Vector3(0, 0, 2.5f)), Turn.Yaw(180)));
        game.Run(1);
        game.Do(rider.Dismount);
        for (int i = 0; i < 5; i++)
        {
            game.Run(2);
            game.Do(() => own.Object.Position = Stroll.OnGround(Vector3.Lerp(GameCamera.Instance.Object.Position, rider.Object.Position, 0.4f)));
            Assert.True(game.Player.RunUntil(() => Dither.IsSeenThrough(own.dinoMeshRenderer!), 2));
            Assert.True(game.Player.RunUntil(() => !Dither.IsSeenThrough(own.dinoMeshRenderer!), 20));
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData("TriceratopsA")]
    [InlineData("BrontosaurusA")]
    public void Who_gathers_sees_himself_and_what_he_gathers(string? mount)
    {
        const int things = 12;
        using var game = GameHost.InBase();
        if (mount is not null) Ride(game, mount, 3);
        var all = game.Do(() => Objects.All<CraftingResource>().Where(thing => thing.Object.IsActive).ToArray());
        var rider = game.Do(() => Game.LocalRider!);
        List<string> hidden = [];
        for (int i = 0; i < things; i++)
        {
            var thing = all[i * all.Length / things];
            game.Do(() =>
            {
                if (rider.MountedDino is null && rider.lastMountedDino is { } own) rider.MountInstant(own);
                var beside = Vector3.Transform(Vector3.UnitZ * (mount is null ? 2 : 4), Turn.Yaw(i * 100));
                PutAt(Stroll.OnGround(thing.Object.Position + beside), Turn.Yaw(i * 70));
            });
            game.Run(1);
            if (mount is not null) game.Do(rider.Dismount);
            game.Run(2.5f);
            game.Do(() => rider.GoGatherResource(thing));
            game.Run(3.5f);
            if (game.Do(() => WhatHidesHead() ?? WhatHidesWork(rider, thing.Object)) is { } hindrance) hidden.Add($"{thing.Object.Name} {thing.Object.Position}: {hindrance}");
            game.Do(rider.targetActionAI.Cancel);
            game.Run(1);
        }
        Assert.True(hidden.Count == 0, $"{hidden.Count} places\n" + string.Join('\n', hidden));
    }

    [Theory]
    [InlineData("Trex")]
    [InlineData("TriceratopsA")]
    [InlineData("BrontosaurusA")]
    public void Who_talks_beside_his_mount_sees_himself_and_hardly_his_mount(string mount)
    {
        using var game = GameHost.InBase();
        Ride(game, mount, 3);
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(() => OversightModel.Instance.StoryQuestController.SetCurrentQuestGroupIndex(1)); // he has learnt to ride
        game.Run(3);
        game.Do(() => DialogueManager.Instance!.StopConversationInstant());
        game.Do(() => PutAt(Stroll.OnGround(new(2, 0, -18)), Turn.Yaw(200)));
        game.Run(1);
        game.Do(rider.Dismount);
        game.Run(3);
        game.Do(() =>
        {
            DialogueLine words = new() { speaker = Assets.Load<Character>("story/people/Mara")!, text = "It is large, and it is yours." };
            DialogueManager.Instance!.PlayOrQueueConversation(new() { dialogueLines = [words] }, canSkip: true);
        });
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5));
        game.Run(1);
        game.Do(() => // it may still be stepping aside, but not half see-through over everything
        {
            var own = rider.lastMountedDino!;
            var (wide, vanished) = (WidthInPicture(Footprint.Of(own.Object)), own.dinoMeshRenderer!.SharedMaterial!.Float("_DitherAmount"));
            Assert.True(wide < 0.4f || vanished > 0.9f, $"{wide:P0}, {vanished:P0} see-through");
        });
        game.Run(4);
        Assert.True(game.Do(() => DialogueManager.Instance!.IsRunning));
        Assert.Null(game.Do(WhatHidesHead));
        Assert.InRange(game.Do(() => WidthInPicture(Footprint.Of(rider.lastMountedDino!.Object))), 0, 0.15f);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("TriceratopsA")]
    public void The_view_never_jumps_when_he_is_attacked_from_behind_or_turns_it_in_the_fight(string? mount)
    {
        const float mostDegrees = 6, mostWay = 2; // in a frame

        using var game = GameHost.InBase();
        if (mount is not null) Ride(game, mount, 1);
        var behind = game.Do(() => Stroll.OnGround(Game.LocalRider!.Object.Position - 11 * Game.LocalRider.Object.Forward));
        var enemy = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.TriceratopsA, level: 1), null, behind, Quaternion.Identity,
            worldPositionStays: true, isOwnedByPlayer: false));
        game.Run(0.5f);
        game.Do(() => enemy.AI!.StartAttacking(Game.LocalRider!, showCutscene: false));
        LookFor(frames: 120);
        Assert.True(game.Do(() => GameCamera.Instance.ShowsFight));

        for (int x = 640; x < 660; x += 2)
        {
            game.Do(() => Input.SetPointer(new(x, 300), true));
            LookFor(frames: 1);
        }
        game.Do(() => Input.SetPointer(new(660, 300), false));
        LookFor(frames: 60);
        game.Run(2);
        game.Do(static () => Game.LocalRider!.Dismount());
        LookFor(frames: 150);

        void LookFor(int frames)
        {
            for (; frames > 0; frames--)
            {
                var (place, forward) = game.Do(static () => (Camera.Main!.Object.Position, Camera.Main.Object.Forward));
                game.Frames(1);
                game.Do(() =>
                {
                    Assert.InRange(Vector3.Distance(place, Camera.Main!.Object.Position), 0, mostWay);
                    Assert.InRange(Numbers.Angle(forward, Camera.Main.Object.Forward), 0, mostDegrees);
                });
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void He_sees_through_a_neck_that_stays_before_him_but_not_in_films_nor_through_whom_he_attacks(bool isFilm)
    {
        using var game = GameHost.InBase();
        Ride(game, "VelociraptorA", 1);
        var giant = game.Do(() =>
        {
            var wild = Keeping.Wild(CharacterDataList.DinosaurIDs.BrontosaurusA, level: 1);
            return DinoSpawner.SpawnAIDino(wild, null, Game.LocalRider!.Object.Position, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Frames(2);
        game.Do(giant.DisableDinoAI);
        Assert.Equal(0, ThinnedWithNeckBeforeHim()); // it may only be passing
        Assert.InRange(ThinnedWithNeckBeforeHim(), 0.6f, 0.8f);

        game.Do(() =>
        {
            if (isFilm) GameManager.Instance!.cutsceneSequenceManager.PerformLookAtSequence(giant.Object, Game.LocalRider!);
            else Game.LocalDinoBattleEntity!.UseBasicAttack(giant.battleEntity);
        });
        Assert.Equal(0, ThinnedWithNeckBeforeHim());

        float ThinnedWithNeckBeforeHim()
        {
            for (int frame = 0; frame < 40; frame++)
            {
                game.Do(() =>
                {
                    var body = giant.Object.Get<EntityRigTracking>()!;
                    var neck = Vector3.Lerp(body.Get(Point.Center).Position, body.Get(Point.Head).Position, 0.75f);
                    giant.Object.Position += Vector3.Lerp(Camera.Main!.Object.Position, Game.LocalRider!.Object.Position, 0.5f) - neck;
                });
                game.Frames(1);
            }
            return game.Do(() => giant.dinoMeshRenderer!.SharedMaterial?.Float("_DitherAmount") ?? 0);
        }
    }

    [Theory]
    [InlineData("VelociraptorA", 1, "Trex")]
    [InlineData("StegosaurusA", 3, "Trex")]
    [InlineData("TriceratopsA", 2, "VelociraptorA")]
    public void He_sees_who_attacks_him_and_how_his_enemy_falls(string mount, int evolution, string foe)
    {
        const int fights = 5;
        const float secondsOfFall = 2;

        using var game = GameHost.InBase();
        Ride(game, mount, evolution);
        var gate = game.Do(() => Game.LocalRider!.Object.Position);
        var own = game.Do(() => Game.LocalDinoBattleEntity!);
        List<string> hidden = [];
        for (int i = 0; i < fights; i++)
        {
            game.Do(() => PutOnWay(gate));
            game.Run(1);
            var enemy = game.Do(() => PutBeside(foe, distance: 8, angle: 360 * i / fights));
            game.Frames(2);
            game.Do(enemy.Dino!.DisableDinoAI);

            game.Do(() => own.AddTargetter(enemy.Object));
            game.Run(1);
            Look("attacks");
            game.Do(() => LockOn(enemy));
            game.Run(1.5f);
            Look("is attacked");
            float opening = game.Do(() => Camera.Main!.sightWidth);
            game.Do(() => enemy.ApplyDamage(own, 1e6f));
            game.Run(secondsOfFall);
            Look("has fallen");
            if (game.Do(() => Camera.Main!.sightWidth) < opening) hidden.Add("trees come back before the fallen enemy");

            game.Player.Hold(Key.W, 2);
            float aside = game.Do(() => Numbers.Angle(Camera.Main!.Object.Forward with { Y = 0 }, own.Object.Forward with { Y = 0 }));
            if (aside > 15) hidden.Add($"he rides away and looks {aside} degrees aside");
            game.Do(() => Objects.Destroy(enemy.Object));

            void Look(string what)
            {
                if (game.Do(() => WhatHidesHead() ?? WhatHidesEnemy(enemy)) is { } hindrance) hidden.Add($"{game.Do(() => own.Object.Position)} who {what}: {hindrance}");
            }
        }
        Assert.True(hidden.Count == 0, string.Join('\n', hidden));
    }

    [Fact]
    public void On_foot_the_view_turns_to_a_dinosaur_that_he_can_tame()
    {
        using var game = GameHost.InBase();
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
        game.Run(1);
        var wild = game.Do(() => PutBeside("TriceratopsA", distance: 6, angle: 110));
        game.Frames(2);
        game.Do(wild.Dino!.DisableDinoAI);
        game.Run(2.5f);
        Assert.InRange(game.Do(() => Camera.Main!.ToViewport(wild.Object.Position).X), 0.1f, 0.9f);
    }

    [Theory]
    [InlineData("TriceratopsA", true)]
    [InlineData("TriceratopsA", false)]
    [InlineData("BrontosaurusA", true)]
    [InlineData("StegosaurusA", false)]
    public void Who_tames_from_under_its_head_or_could_steps_back_from_a_dinosaur_that_stays_solid(string species, bool throws)
    {
        const float close = -0.3f, secondsToTurn = 1, apart = 1;

        using var game = GameHost.InBase();
        var me = game.Do(() => Game.LocalRider!.Object);
        foreach (float angle in new[] { 0, 60, 120, 180 })
        {
            game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
            var wild = game.Do(() => PutBeside(species, distance: 12, angle: 0).Dino!);
            game.Frames(2);
            game.Do(() =>
            {
                var body = Footprint.Of(wild.Object);
                var (place, way) = (body.Middle, Vector3.Transform(wild.Object.Forward, Turn.Yaw(angle)));
                while (body.DistanceTo(place) < close) place += way * 0.1f;
                PutAt(Stroll.OnGround(place), Turn.Look(-way));
                if (!throws) wild.DisableDinoAI(); // or it would attack him
                if (!throws) return;

                var canister = TamingStateMachine.instance!.CaptureState.GetIdealCaptureItemForDino(wild.dinoBlueprint!);
                TamingStateMachine.instance.CaptureState.craftableContainer.AddAmount(canister.Craftable, 4);
                TamingStateMachine.instance.StartTamingProccess(wild);
            });
            game.Run(secondsToTurn);
            for (int look = 0; look < 8; look++)
            {
                game.Run(0.25f);
                game.Do(() =>
                {
                    var body = Footprint.Of(wild.Object);
                    Assert.True(body.DistanceTo(me.Position) > apart, $"it stands over him, who came from {angle} degrees");
                    Assert.False(wild.dinoMeshRenderer!.OwnMaterials[0].HasKeyword("DITHERING_ON"));
                    Assert.True(Vector3.Dot(body.Middle - me.Position, Camera.Main!.Object.Forward) > 0, $"it is before him, who came from {angle} degrees");
                    Assert.Null(WhatHidesHead());
                });
            }
            game.Do(() =>
            {
                if (throws) TamingStateMachine.instance!.EndStateMachine();
                Objects.Destroy(wild.Object);
            });
            game.Run(1);
        }
    }

    [Fact]
    public void An_animal_of_which_a_part_is_see_through_takes_clicks_where_it_is_solid()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA", 1);
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
        game.Run(1);
        var wild = game.Do(() =>
        {
            var me = Game.LocalRider!.Object;
            var one = Keeping.Wild(CharacterDataList.DinosaurIDs.StegosaurusA, level: 3);
            return DinoSpawner.SpawnAIDino(one, null, Stroll.OnGround(me.Position - me.Forward * 3 - me.Right * 2.5f), me.Rotation, worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Frames(2);
        game.Do(wild.DisableDinoAI);
        game.Run(1.5f);
        Assert.True(game.Do(() => Dither.IsSeenThrough(wild.dinoMeshRenderer!)));

        var flank = game.Do(() => Camera.Main!.ToScreen(wild.Object.GetBelow<EntityRigTracking>()!.Get(Point.LeftFlank).Position));
        game.Player.Tap(new(flank.X, flank.Y));
        game.Frames(2);
        Assert.Equal(wild.Object, game.Do(() => LockOnController.Instance!.Target));
    }

    [Fact]
    public void Animals_in_the_pen_stay_solid_and_take_clicks_through_the_gate_that_gives_way()
    {
        using var game = GameHost.InBase();
        var waiting = game.Do(static () => Enumerable.Range(0, 4).Select(static _ => Keeping.Catch(CharacterDataList.DinosaurIDs.StegosaurusA)).ToArray());
        Ride(game, "TriceratopsA", 1);
        int clicked = 0;
        foreach (float inside in new[] { -69.5f, -70.2f, -71 })
        {
            game.Do(() => PutAt(Stroll.OnGround(new(67.1f, 0, inside)), Turn.Yaw(170)));
            game.Run(1);
            game.Do(() =>
            {
                Assert.True(Dither.IsSeenThrough(PenManager.Instance!.pen!.Object.Get<MeshRenderer>()!));
                foreach (var animal in waiting)
                {
                    Assert.False(animal.dinoMeshRenderer!.OwnMaterials[0].HasKeyword("DITHERING_ON"));
                    var flank = animal.Object.GetBelow<EntityRigTracking>()!.Get(Point.LeftFlank).Position;
                    if (Camera.Main!.ToViewport(flank) is not { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 }) continue;

                    var (shown, clicks) = (Camera.Main.ToScreen(flank), GameCamera.Instance.InteractablesRaycaster.raycastLayerMaskSO.layerMask);
                    var ray = Camera.Main.RayThrough(new(shown.X, shown.Y));
                    Assert.True(Physics.Ray(ray.From, ray.Direction, out var hit, 100, clicks, accepts: RaycastForInteractables.Clickable(ray)));
                    if (hit.Object.GetAbove<Dino>() == animal) clicked++; // a post may stand before it
                }
            });
        }
        Assert.InRange(clicked, 3, 12);
    }

    [Fact]
    public void His_waiting_mount_does_not_lie_over_the_one_that_he_tames()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA", 1);
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
        game.Do(static () => Game.LocalRider!.Dismount());
        game.Run(2);
        var (own, wild) = game.Do(() => (Game.LocalRider!.lastMountedDino!, PutBeside("StegosaurusA", distance: 9, angle: 0).Dino!));
        game.Frames(2);
        game.Do(() =>
        {
            TamingStateMachine.instance!.CaptureState.craftableContainer.AddAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER, 4);
            TamingStateMachine.instance.StartTamingProccess(wild);
        });
        for (int frame = 0; frame < 2 * Time.FramesPerSecond; frame++)
        {
            game.Do(() => own.Object.Position = Stroll.OnGround(Vector3.Lerp(Camera.Main!.Object.Position, wild.Object.Position, 0.6f)));
            game.Frames(1);
        }
        game.Do(() => // somebody else who hid it too takes only that back
        {
            Dither.Set(own.Object, 1);
            Dither.Set(own.Object, 0);
        });
        game.Frames(1);
        game.Do(() =>
        {
            Assert.Equal(1, own.dinoMeshRenderer!.SharedMaterial!.Float("_DitherAmount"));
            Assert.Equal(0, own.battleEntity!.Overlay.Object.Get<Widget>()!.alpha);
        });

        game.Run(5); // the view comes to rest
        Assert.Equal(1, VanishedAt(ahead: 4, aside: 0));
        // On its way aside it would still fill much of the picture.
        Assert.Equal(1, VanishedAt(ahead: 4, aside: 3.5f));
        Assert.Equal(0, VanishedAt(ahead: -8, aside: 3.5f));
        Assert.Equal(0, VanishedAt(ahead: 4, aside: 3.5f)); // there it hides nobody

        float VanishedAt(float ahead, float aside)
        {
            for (int frame = 0; frame < Time.FramesPerSecond; frame++)
            {
                game.Do(() => own.Object.Position = Stroll.OnGround(Camera.Main!.Object.Position + Camera.Main.Object.Forward * ahead + Camera.Main.Object.Right * aside));
                game.Frames(1);
            }
            return game.Do(() => Dither.ShareOf(own.Object));
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Houses_open_before_him_from_his_first_picture_on_and_in_no_picture_of_a_film(bool isSkipped)
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA", 1);
        var film = game.Do(static () => Objects.Named("Quests/Knocking egg")!.GetBelow<TimelineCutscene>(alsoInactive: true)!);
        game.Do(film.PlayCutscene);
        for (int frame = 0; film.Object.IsActive; frame++)
        {
            if (isSkipped && frame == 30) game.Do(film.SkipCutscene);
            game.Frames(1);
            Assert.Equal(!film.Object.IsActive, game.Do(static () => Camera.Main!.opensWay));
        }
    }

    [Fact]
    public void His_mount_is_as_see_through_in_the_first_picture_after_a_look_from_above_as_before()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA", 1);
        game.Do(static () => Game.LocalRider!.DismountInstant());
        var mount = game.Do(static () => Game.LocalRider!.lastMountedDino!);
        for (int frame = 0; frame < Time.FramesPerSecond; frame++)
        {
            game.Do(() => mount.Object.Position = Stroll.OnGround(Vector3.Lerp(Camera.Main!.Object.Position, Game.LocalRider!.Object.Position, 0.6f)));
            game.Frames(1);
        }
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Main));
        game.Run(1);
        Assert.False(game.Do(() => Dither.IsSeenThrough(mount.dinoMeshRenderer!)));

        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        Assert.True(game.Player.RunUntil(static () => Camera.Main == GameCamera.Instance.Camera, 2));
        Assert.True(game.Do(() => Dither.IsSeenThrough(mount.dinoMeshRenderer!)));
    }

    [Fact]
    public void What_stands_before_him_has_vanished_in_the_first_picture_after_a_film_or_a_journey()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA", 1);
        var rock = game.Do(() =>
        {
            PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity);
            var rock = Objects.Create<MeshRenderer>();
            rock.SharedMaterial = Game.LocalRider!.Object.GetBelow<Renderer>()!.SharedMaterial;
            rock.Object.Add<BoxCollider>().size = new(2, 1, 2);
            rock.Object.Layer = LayerTable.Index("Resource"); // the camera does not come nearer because of it
            return rock;
        });
        game.Run(1);
        game.Do(() => rock.Object.Position = Camera.Main!.Object.Position + Camera.Main.Object.Forward * 1.8f);
        game.Run(1);
        float settled = Vanished();
        Assert.InRange(settled, 0.9f, 1);

        var film = game.Do(static () => Objects.Named("Quests/Knocking egg")!.GetBelow<TimelineCutscene>(alsoInactive: true)!);
        game.Do(film.PlayCutscene);
        game.Run(1);
        Assert.Equal(0, Vanished());
        game.Do(film.SkipCutscene);
        game.Frames(1);
        Assert.Equal(settled, Vanished(), 0.05f);

        game.Do(() => PutAt(Stroll.OnGround(new(-20, 0, -340)), Quaternion.Identity));
        game.Frames(1);
        Assert.Equal(0, Vanished());

        float Vanished() => game.Do(() => rock.OwnMaterials[0].Float("_DitherAmount"));
    }

    /// <summary>Films begin with the present picture, and some go back to it.</summary>
    [Theory]
    [InlineData("the film of an attack")]
    [InlineData("the film of a defeat")]
    [InlineData("a page")]
    public void Who_gives_way_to_the_view_neither_appears_nor_vanishes_at_once(string seen)
    {
        const float mostInFrame = 0.15f;

        using var game = GameHost.InBase();
        float share = 0;
        Ride(game, "TriceratopsA", 1);
        var (between, attacker) = game.Do(() =>
        {
            PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity);
            return (PutBeside("VelociraptorA", distance: 6, angle: 180).Dino!, PutBeside("StegosaurusA", distance: 12, angle: 0).Dino!);
        });
        game.Frames(2);
        game.Do(between.DisableDinoAI);
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.SetInCombat(true)); // or it would take a while
        share = Share();
        Watch(60);
        Assert.InRange(share, 0.6f, 0.8f);

        game.Do(() =>
        {
            if (seen == "a page") MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
            else if (seen == "the film of an attack") Objects.First<CutsceneSequenceManager>()!.PerformBattleStartSequence(attacker, Game.LocalRider!);
            else Game.LocalDinoBattleEntity!.ApplyDamage(attacker.battleEntity!, 1e6f);
        });
        Watch(420);

        float Share() => game.Do(() => Dither.ShareOf(between.Object));

        void Watch(int frames)
        {
            for (int frame = 0; frame < frames; frame++)
            {
                game.Do(() => between.Object.Position = Stroll.OnGround(Vector3.Lerp(Camera.Main!.Object.Position, Game.LocalRider!.Object.Position, 0.6f)));
                game.Frames(1);
                float now = Share();
                if (!game.Do(static () => Camera.Main!.HasCut)) Assert.True(MathF.Abs(now - share) < mostInFrame, $"Frame {frame}: {share:0.00}, then {now:0.00}");
                share = now;
            }
        }
    }

    [Fact]
    public void A_film_in_a_fight_ends_with_the_view_that_stays()
    {
        const float mostDegrees = 6;

        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA", 1);
        game.Do(static () => PutAt(Stroll.OnGround(new(-145, 0, 126)), Turn.Yaw(180)));
        var enemy = game.Do(static () => PutBeside("StegosaurusA", distance: 8, angle: 40).Dino!);
        game.Run(0.5f);
        game.Do(() => enemy.AI!.StartAttacking(Game.LocalRider!, showCutscene: false));
        Assert.True(game.Player.RunUntil(static () => GameCamera.Instance.ShowsFight, 5));
        game.Do(static () => Objects.First<CutsceneSequenceManager>()!.PerformLookAtSequence(Objects.Named("Lake road")!, Game.LocalRider!));
        Assert.True(game.Player.RunUntil(static () => PastOwnDino.IsHisView, 10));
        Assert.True(game.Do(static () => GameCamera.Instance.ShowsFight));
        var first = game.Do(static () => Camera.Main!.Object.Forward);
        game.Frames(1);
        Assert.InRange(Numbers.Angle(first, game.Do(static () => Camera.Main!.Object.Forward)), 0, mostDegrees);
    }

    [Theory]
    [InlineData(false, 0, 0.7f)]
    [InlineData(false, 1.4f, 0)]
    [InlineData(true, 0, 1)]
    [InlineData(true, 1.4f, 1)] // in the corner of the picture
    public void A_villager_before_the_camera_gives_way_to_the_player_and_vanishes_while_he_tames(bool tames, float aside, float seenThrough)
    {
        using var game = GameHost.InBase();
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
        game.Run(1);
        if (tames) game.Do(() =>
        {
            var wild = PutBeside("StegosaurusA", distance: 9, angle: 0).Dino!;
            TamingStateMachine.instance!.CaptureState.craftableContainer.AddAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER, 4);
            TamingStateMachine.instance.StartTamingProccess(wild);
        });
        game.Run(1);
        var villager = game.Do(() =>
        {
            var one = Objects.Named("Miller")!;
            Objects.Destroy(one.Get<Villager>());
            return one;
        });
        Stand(Before);
        Assert.Equal(seenThrough, Share(), 0.01f);

        if (tames) Stand(static () => Game.LocalRider!.Object.Position + Camera.Main!.Object.Right * 1.5f);
        else
        {
            game.Do(() => // now he has something to say
            {
                villager.Get<NPC>()!.isOfStory = true;
                DialogueLine words = new() { speaker = Assets.Load<Character>("story/people/Mara")!, text = "Stand still, please." };
                DialogueManager.Instance!.PlayOrQueueConversation(new() { dialogueLines = [words] }, canSkip: true);
            });
            Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5));
            Stand(Before);
        }
        Assert.Equal(0, Share());

        Vector3 Before() => Vector3.Lerp(Camera.Main!.Object.Position, Game.LocalRider!.Object.Position, 0.6f) - Camera.Main.Object.Right * aside;

        void Stand(Func<Vector3> where)
        {
            for (int frame = 0; frame < 2 * Time.FramesPerSecond; frame++)
            {
                game.Do(() => villager.Position = Stroll.OnGround(where()));
                game.Frames(1);
            }
        }

        float Share() => game.Do(() => villager.GetBelow<SkinnedRenderer>()!.OwnMaterials[0].Float("_DitherAmount"));
    }

    [Theory]
    [InlineData(false, 0.6f)]
    [InlineData(true, 0.6f)]
    [InlineData(true, 1.6f)] // between him and the one that he tames
    public void A_beaten_one_in_the_way_vanishes_as_a_whole_and_comes_back(bool tames, float along)
    {
        using var game = GameHost.InBase();
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
        game.Run(1);
        var beaten = game.Do(() => PutBeside("StegosaurusA", distance: 12, angle: 180));
        game.Frames(2);
        game.Do(() => beaten.ApplyDamage(Game.LocalRider!.battleEntity, 1e6f));
        if (tames) game.Do(() =>
        {
            var wild = PutBeside("StegosaurusA", distance: 9, angle: 0).Dino!;
            TamingStateMachine.instance!.CaptureState.craftableContainer.AddAmount(CraftingResourcesAndCraftableKeys.BASIC_TAMER, 4);
            TamingStateMachine.instance.StartTamingProccess(wild);
        });
        game.Run(1);
        Assert.True(IsGoneAt(along));
        Assert.False(IsGoneAt(-2));

        bool IsGoneAt(float along)
        {
            for (int frame = 0; frame < 2 * Time.FramesPerSecond; frame++)
            {
                game.Do(() => beaten.Object.Position = Stroll.OnGround(Camera.Main!.Object.Position
                    + (Game.LocalRider!.Object.Position - Camera.Main.Object.Position) * along));
                game.Frames(1);
            }
            return game.Do(() => Dither.HasVanished(beaten.Object));
        }
    }

    [Theory]
    [InlineData(30, -150, 0), InlineData(-60, -150, 231), InlineData(-180, -60, 308)]
    public void Who_has_got_off_does_not_stand_before_the_wild_one_that_comes(float x, float z, float yaw)
    {
        const float least = 6; // degrees between both in the picture

        using var game = GameHost.InBase();
        Ride(game, "StegosaurusA", 2);
        game.Do(() => PutAt(Stroll.OnGround(new(x, 0, z)), Turn.Yaw(yaw)));
        game.Run(1);
        game.Do(static () => Game.LocalRider!.Dismount());
        game.Run(2.2f);
        var wild = game.Do(static () => PutBeside("VelociraptorA", distance: 9, angle: 0));
        game.Frames(2);
        game.Do(() => wild.Dino!.DisableDinoAI());
        game.Run(2.5f);
        game.Do(() =>
        {
            var eye = Camera.Main!.Object.Position;
            Assert.InRange(Numbers.Angle((Game.LocalRider!.Object.Position - eye).x0z(), (wild.Object.Position - eye).x0z()), least, 45);
        });
    }

    [Theory]
    [InlineData("StegosaurusA", 240, 4)]
    [InlineData("StegosaurusA", 150, 3)]
    [InlineData("VelociraptorA", 240, 3)]
    public void Who_gets_off_beside_a_wild_one_is_soon_seen(string kind, float angle, float away)
    {
        const int mostFrames = 24, nearest = 2; // what is nearer to the camera has vanished anyway

        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA", 1);
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
        game.Run(1);
        var wild = game.Do(() =>
        {
            var place = Stroll.OnGround(Game.LocalRider!.Object.Position + Vector3.Transform(Vector3.UnitZ * away, Turn.Yaw(angle)));
            return DinoSpawner.SpawnAIDino(Keeping.Wild(kind, level: 5), null, place, Turn.Yaw(90), worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Frames(2);
        game.Do(wild.DisableDinoAI);
        game.Run(1);
        game.Do(static () => Game.LocalRider!.Dismount());
        int inWay = 0, hidden = 0;
        for (int frame = 0; frame < 4 * Time.FramesPerSecond; frame++)
        {
            game.Frames(1);
            game.Do(Look);
        }
        Assert.InRange(inWay, 1, int.MaxValue);
        Assert.InRange(hidden, 0, mostFrames);

        void Look()
        {
            var eye = Camera.Main!.Object.Position;
            var way = Game.LocalRider!.trackingPoints.Get(Point.Head).Position - eye;
            Ray ray = new(eye, way.Normalised());
            if (Skin.DistanceTo(wild.dinoMeshRenderer!, ray, margin: 0) is not (> nearest and var at) || at > way.Length()) return;

            inWay++;
            if (!Dither.IsSeenThrough(wild.Object.Get<Collider>()!, ray)) hidden++;
        }
    }

    [Fact]
    public void What_hides_the_player_is_there_again_when_he_looks_from_above()
    {
        using var game = GameHost.InBase();
        Ride(game, "TriceratopsA", 1);
        var (mount, tree) = game.Do(() => (Game.LocalRider!.MountedDino!, Objects.Create<MeshRenderer>()));
        game.Do(() =>
        {
            tree.SharedMaterial = mount.dinoMeshRenderer!.SharedMaterial;
            tree.Object.Add<BoxCollider>().size = new(0.5f);
            Game.LocalRider!.DismountInstant();
        });
        void Stand() => game.Do(() =>
        {
            Vector3 eye = Camera.Main!.Object.Position, way = Game.LocalRider!.Object.GetBelow<EntityRigTracking>()!.Get(Point.Head).Position - eye;
            mount.Object.Position = Stroll.OnGround(eye + way * 0.6f);
            tree.Object.Position = eye + way * 0.3f;
        });
        (bool Mount, bool Tree) SeenThrough() => game.Do(() => (Dither.IsSeenThrough(mount.dinoMeshRenderer!), Dither.IsSeenThrough(tree)));

        for (int frame = 0; frame < Time.FramesPerSecond; frame++)
        {
            Stand();
            game.Frames(1);
        }
        Assert.Equal((true, true), SeenThrough());

        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Main));
        game.Run(1);
        Assert.Equal((false, false), SeenThrough());
    }

    [Fact]
    public void A_rock_right_before_the_camera_vanishes()
    {
        using var game = GameHost.InBase();
        var rock = game.Do(() =>
        {
            var rock = Objects.Create<MeshRenderer>();
            rock.SharedMaterial = Game.LocalRider!.Object.GetBelow<Renderer>()!.SharedMaterial;
            rock.Object.Add<BoxCollider>().size = new(2, 1, 2);
            return rock;
        });
        for (int frame = 0; frame < 30; frame++)
        {
            game.Do(() => rock.Object.Position = Camera.Main!.Object.Position + Camera.Main.Object.Forward * 1.8f);
            game.Frames(1);
        }
        Assert.InRange(game.Do(() => rock.OwnMaterials[0].Float("_DitherAmount")), 0.99f, 1);
    }

    [Theory]
    [InlineData("TriceratopsA", 3)]
    [InlineData("VelociraptorA", 1)]
    public void What_only_just_touches_the_way_to_his_mount_stays_as_it_is_while_it_breathes(string mount, int evolution)
    {
        const int posts = 40;
        const float apart = 0.03f;

        using var game = GameHost.InBase();
        Ride(game, mount, evolution);
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
        game.Run(8); // a whole breath
        var all = game.Do(() =>
        {
            var eye = Camera.Main!.Object;
            var way = Game.LocalRider!.MountedDino!.Object.Get<EntityRigTracking>()!.Get(Point.TailBase).Position - eye.Position;
            return Enumerable.Range(0, posts).Select(place =>
            {
                var post = Objects.Create<MeshRenderer>();
                post.SharedMaterial = Game.LocalRider.Object.GetBelow<Renderer>()!.SharedMaterial;
                post.Object.Add<BoxCollider>().size = new(0.01f);
                post.Object.Position = eye.Position + way * 0.8f + eye.Right * (place * apart);
                return post;
            }).ToArray();
        });
        game.Run(1);
        var before = Seen();
        Assert.Contains(before, static seen => seen > 0);
        Assert.Contains(before, static seen => seen == 0);
        for (int frame = 0; frame < 4 * Time.FramesPerSecond; frame++)
        {
            game.Frames(1);
            Assert.Equal(before, Seen());
        }

        float[] Seen() => game.Do(() => all.Select(static post => MathF.Round(post.OwnMaterials[0].Float("_DitherAmount"), 2)).ToArray());
    }

    [Fact]
    public void After_a_spell_for_himself_too_he_sees_whom_he_is_about_to_hit()
    {
        using var game = GameHost.InBase();
        game.Do(static () => { Keeping.Saddle("AnkylosaurusB", level: 29, evolution: 3); });
        game.Do(() => PutAt(Stroll.OnGround(new(-145, 0, 126)), Quaternion.Identity));
        game.Run(2);
        var enemy = game.Do(() => PutBeside("StegosaurusB", distance: 9, angle: 0));
        game.Frames(2);
        game.Do(() =>
        {
            enemy.Dino!.DisableDinoAI();
            var thorns = Game.LocalDinoBattleEntity!.Spells[0];
            thorns.LevelUp();
            Game.LocalDinoBattleEntity.UseAbility(thorns, Game.LocalDinoBattleEntity);
        });
        game.Run(1.5f);
        Assert.True(game.Do(static () => GameCamera.Instance.ShowsFight));
        Assert.Null(game.Do(() => WhatHidesEnemy(enemy)));
    }

    /// <summary>On free ground, as near to that direction as possible, turned to the player.</summary>
    static BattleEntity PutBeside(string species, float distance, float angle)
    {
        var player = Game.LocalRider!.Object;
        for (int turn = 0; turn < 360; turn += 15)
        {
            var place = Stroll.OnGround(player.Position + Vector3.Transform(player.Forward * distance, Turn.Yaw(angle + turn)));
            if (!Navigation.Sample(place, out place, 2) || !Navigation.IsStraight(player.Position, place, Navigation.AllAreas)) continue;

            var wild = Keeping.Wild(Enum.Parse<CharacterDataList.DinosaurIDs>(species), level: 1);
            return DinoSpawner.SpawnAIDino(wild, null, place, Turn.Look((player.Position - place) with { Y = 0 }), worldPositionStays: true, isOwnedByPlayer: false).battleEntity!;
        }
        throw new InvalidOperationException($"No room at {player.Position}");
    }

    static void LockOn(BattleEntity enemy) => Game.LocalRider!.OnStartActionOnTarget.Raise(enemy.Object.Get<TargettableDino>()!);

    /// <summary>He may not be outside the picture, nor behind the player's mount.</summary>
    static string? WhatHidesEnemy(BattleEntity enemy)
    {
        const int looks = 40;
        const float aboveSkin = 0.5f; // of spikes and the saddle

        var eye = Camera.Main!;
        var body = enemy.Object.Get<EntityRigTracking>()!.Get(Point.Center).Position;
        if (eye.ToViewport(body) is not { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 } shown) return $"outside the picture at {eye.ToViewport(body)}";

        var mount = Game.LocalRider!.MountedDino!;
        float top = mount.dinoMeshRenderer!.Bounds.Max.Y - aboveSkin;
        for (int look = 0; look < looks; look++)
        {
            var at = Vector3.Lerp(eye.Object.Position, body, look / (float)looks);
            if (at.Y < top && Footprint.Of(mount.Object).DistanceTo(at) < 0) return "behind his own mount";
        }
        return null;
    }

    static void PutAt(Vector3 position, Quaternion rotation)
    {
        SceneObject place = new("Place") { Position = position, Rotation = rotation };
        PlayerSpawner.instance!.MovePlayerToPosition(place);
        Objects.Destroy(place);
    }

    /// <summary>It may not stand between him and the camera, nor may his mount fill the picture, unless he looks through it.</summary>
    static string? WhatHidesWork(Rider rider, SceneObject thing)
    {
        const float mostBefore = 0.5f, mostOfMount = 0.4f, mostOfGiant = 0.5f; // whose tail reaches across, far behind everything

        var eye = Camera.Main!;
        if (eye.ToViewport(thing.Position) is not { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 } shown) return $"it is outside the picture at {eye.ToViewport(thing.Position)}";
        if (Vector3.Dot(rider.Object.Position - thing.Position, eye.Object.Forward) > mostBefore) return $"it stands before him at {shown}";
        if (rider.lastMountedDino is not { } mount || Dither.IsSeenThrough(mount.dinoMeshRenderer!)) return null;

        float wide = WidthInPicture(Footprint.Of(mount.Object));
        return wide > (mount.species == Species.Brontosaurus ? mostOfGiant : mostOfMount) ? $"his mount takes {wide:P0}" : null;
    }

    /// <summary>From 0 to 1.</summary>
    static float WidthInPicture(Footprint body)
    {
        var (left, right) = (1f, 0f);
        for (int angle = 0; angle < 360; angle += 10)
            for (int along = -4; along <= 4; along++)
            {
                var skin = body.Middle + body.Spine * (along / 4f) + Vector3.Transform(Vector3.UnitZ * body.Radius, Turn.Yaw(angle));
                if (Camera.Main!.ToViewport(skin) is { Z: > 0, X: var x }) (left, right) = (MathF.Min(left, x), MathF.Max(right, x));
            }
        return MathF.Max(0, MathF.Min(1, right) - MathF.Max(0, left));
    }

    static void Ride(GameHost game, string species, int evolution)
    {
        game.Do(() =>
        {
            var dino = Keeping.Give(species, evolution);
            dino.SetIsSaddled(true);
            dino.Ride();
        });
        Assert.True(game.Player.RunUntil(() => Game.LocalRider is { MountedDino: not null, isInTransition: false }, 5));
        game.Run(1.5f); // the view comes over
    }

    static void Travel(GameHost game, string area)
    {
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new("Assets/_SCENES/Environment/" + area), RoomType.Normal));
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == area && !SceneLoader.loadingScene && Game.LocalRider is not null, 20));
        game.Run(1);
    }

    /// <summary>Somewhere on the way from there to somewhere else, looking along it.</summary>
    static void PutOnWay(Vector3 from)
    {
        var land = Terrain.Active!;
        var player = Game.LocalRider!;
        NavPath way = new();
        for (int tries = 0; tries < 100; tries++)
        {
            var goal = land.Object.Position + new Vector3(Chance.Value, 0, Chance.Value) * land.data.Size;
            goal.Y = land.Object.Position.Y + land.HeightAt(goal);
            if (!Navigation.Sample(goal, out goal, 3)) continue;
            Navigation.FindPath(from, goal, way, player.riderNavAgent.CreateQueryFilter());
            if (way.Status == PathStatus.Invalid || way.Corners.Count < 2) continue;

            int leg = Chance.Range(0, way.Corners.Count - 1);
            var between = Vector3.Lerp(way.Corners[leg], way.Corners[leg + 1], Chance.Value);
            if (!Navigation.Sample(Stroll.OnGround(between), out var ground, 1) || MathF.Abs(ground.Y - between.Y) > 1) continue; // on a bridge, or at the edge of one

            SceneObject place = new("Place") { Position = ground };
            place.Forward = ((way.Corners[leg + 1] - way.Corners[leg]) with { Y = 0 }).Normalised();
            PlayerSpawner.instance!.MovePlayerToPosition(place);
            Objects.Destroy(place);
            return;
        }
        Assert.Fail($"No way leads on from {from}");
    }

    /// <summary>With his back to something steep.</summary>
    static void PutBeforeWall()
    {
        const float nearest = 0.6f, farthest = 3.5f, chest = 1.5f, aboveGround = 0.5f;

        var land = Terrain.Active!;
        for (int tries = 0; tries < 10000; tries++)
        {
            var place = Stroll.OnGround(land.Object.Position + new Vector3(Chance.Range(0.15f, 0.85f), 0, Chance.Range(0.15f, 0.85f)) * land.data.Size);
            var facing = Turn.Yaw(360 * Chance.Value);
            var back = -Vector3.Transform(Vector3.UnitZ, facing);
            if (place.Y < 1 || !Navigation.Sample(place, out place, 1)
                || !Physics.Ray(place + Vector3.UnitY * chest, back, out var wall, farthest, LayerMask.Of("Default", "Terrain", "floor"), TriggerRule.Ignore)
                || wall.Distance < nearest || wall.Point.Y > land.Object.Position.Y + land.HeightAt(wall.Point) + aboveGround) // a trunk
                continue;

            PutAt(place, facing);
            return;
        }
        Assert.Fail("There are no walls here");
    }

    /// <summary>Trunks and leaves open up by themselves.</summary>
    static string? WhatHidesHead()
    {
        var eye = Camera.Main!;
        var rider = Game.LocalRider!;
        var head = rider.trackingPoints.Get(Point.Head).Position;
        var shown = eye.ToViewport(head);
        if (shown is not { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 }) return $"outside the picture at {shown}";

        if (Vector3.Distance(rider.Object.Position + eye.sightOffset, head) > 0.5f) return "leaves, which open beside it";

        var way = head - eye.Object.Position;
        bool Hides(Collider collider) =>
            collider.Object.GetAbove<Rider>() is null && collider.Object.GetAbove<Dino>() != rider.MountedDino
            && (collider.Object.GetBelow<MeshRenderer>()?.SharedMaterial?.Float("_DitherAmount") ?? 0) < seenThrough;
        for (float passed = 0; passed < way.Length(); passed += 1.5f)
        {
            if (!Physics.Ray(eye.Object.Position + way.Normalised() * passed, way.Normalised(), out var hit, way.Length() - passed,
                LayerMask.Of("Default", "Terrain", "floor"), TriggerRule.Ignore, Hides))
                return null;
            if (hit.Terrain.Alive() is not { } land || hit.Point.Y < land.Object.Position.Y + land.HeightAt(hit.Point) + 0.5f) return hit.Object.Path;
            passed += hit.Distance;
        }
        return null;
    }
}

namespace PexloGames.Tests;

/// <summary>Two players who meet in the base.</summary>
public sealed class TwoPlayersTests : IDisposable
{
    readonly ServiceHost service = new();
    readonly List<GameHost> games = [];

    /// <param name="roomType">What both think that they play; they meet in the base all the same.</param>
    GameHost NewPlayer(string name, RoomType roomType = RoomType.Normal)
    {
        var game = GameHost.InBase(service, name);
        games.Add(game);
        game.Do(() => NetworkRoomInfo.RoomType = roomType);
        return game;
    }

    static Dino Ride(GameHost game) => game.Do(() =>
    {
        var record = new PlayerDino(DinoBlueprint.CreateDinoBlueprint(CharacterDataContainer.GetCharacterData(3), 5, 2, -1, storyAIDino: false));
        var rider = PlayerSpawner.instance!.localPlayerRiderScript!;
        var dino = DinoSpawner.SpawnOnline(record, rider, new Vector3(4, 0, 0), Quaternion.Identity);
        rider.MountInstant(dino);
        return dino;
    });

    void Run(float seconds) => Together.Run(seconds, [.. games]);

    void Travel(GameHost game, string scene)
    {
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new SceneReference(scene), RoomType.Normal));
        Together.RunUntil(() => game.Do(() => !SceneLoader.loadingScene), [.. games]);
    }

    static Rider[] RidersIn(GameHost game) => game.Do(() => Objects.All<Rider>().ToArray());
    static Rider OwnRider(GameHost game) => game.Do(() => PlayerSpawner.instance!.localPlayerRiderScript!);
    static Rider OtherRider(GameHost game) => game.Do(() => Objects.All<Rider>().Single(rider => !rider.netView!.IsMine));

    [Fact]
    public void They_see_each_other_walk_leave_and_come_back()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        Run(1);
        var copy = OtherRider(bob);
        var original = OwnRider(ann);
        Assert.Equal("Ann", bob.Do(() => copy.playerNameOverlay!.nameLabel.text));
        ann.Do(() => Net.PlayerName = "Anna");
        Run(0.2f);
        Assert.Equal("Anna", bob.Do(() => copy.playerNameOverlay!.nameLabel.text));
        ann.Do(() => Net.PlayerName = "Big Ass"); // her own game would refuse it
        Run(0.2f);
        Assert.Contains(bob.Do(() => copy.playerNameOverlay!.nameLabel.text), bob.Do(() => FixedPlayerNames.RandomNames));
        Assert.NotEmpty(copy.baseModelRef.Find("Body")!.Get<SkinnedRenderer>()!.materials);
        for (int i = 0; i < 120; i++)
        {
            ann.Do(() =>
            {
                original.Object.Position += new Vector3(0, 0, 5 / 60f);
                original.riderAnim.SetFloat("velX", 1);
                original.riderAnim.SetFloat("velY", 5);
            });
            Run(1 / 60f);
        }
        Assert.InRange(original.Object.Position.Z - copy.Object.Position.Z, 0, 1.5f);
        Assert.InRange(bob.Do(() => copy.riderAnim.GetFloat("velY")), 4.5f, 5.1f);
        ann.Line.IsPulled = true; // nobody hears that she stops
        Run(1);
        Assert.InRange(bob.Do(() => copy.riderAnim.GetFloat("velX") + copy.riderAnim.GetFloat("velY")), 0, 0.1f);
        ann.Line.IsPulled = false;

        Travel(ann, SceneNames.JUNGLE_SCENE);
        Assert.Single(RidersIn(ann));
        Assert.Single(RidersIn(bob));

        Travel(ann, SceneNames.BASE_SCENE);
        Assert.Equal(2, RidersIn(ann).Length);
        Assert.Equal(2, RidersIn(bob).Length);
    }

    [Fact]
    public void A_woman_who_mounts_is_heard_as_one_by_others()
    {
        SoundTests.Ears ears = new();
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        bob.Do(() => AudioListener.Speakers = ears);
        var woman = ann.Do(() => NetInstantiateManager.instance!.NetworkInstantiateObject("HumanRider (Female)", OwnRider(bob).Object.Position, Quaternion.Identity).Get<Rider>()!);
        Run(1);
        ann.Do(() => woman.MountInstant(DinoSpawner.SpawnOnline(new PlayerDino(Keeping.Wild("TriceratopsA", level: 5)), woman, woman.Object.Position, Quaternion.Identity)));
        ann.Do(woman.Dismount);
        Run(3);
        ann.Do(() => woman.Mount(woman.lastMountedDino!));
        Run(2);
        Assert.Equal(["woman"], ears.Begun.Where(static sound => sound.StartsWith("voice_")).Select(static sound => sound.Split('_')[1]).Distinct());
    }

    [Fact]
    public void Nobody_is_seen_before_his_look_is_known()
    {
        NewPlayer("Ann");
        NewPlayer("Bob");
        int seen = 0;
        for (int frame = 0; frame < 120; frame++)
        {
            Run(1 / 60f);
            foreach (var game in games)
                game.Do(() =>
                {
                    if (Objects.All<Rider>().FirstOrDefault(static rider => !rider.netView!.IsMine)?.Object.GetBelow<NetCharacterAppearance>() is not { } look) return;
                    if (!look.characterBodyMesh!.Enabled) return;

                    seen++;
                    Assert.NotNull(look.CurrentCharacterAppearanceData.shirtMaterial);
                });
        }
        Assert.InRange(seen, 60, 240);
    }

    [Fact]
    public void A_blow_is_seen_by_both_and_hurts_where_its_target_is_at_home()
    {
        var (ann, bob) = (NewPlayer("Ann", RoomType.Battle1v1), NewPlayer("Bob", RoomType.Battle1v1));
        var (hers, his) = (Ride(ann).battleEntity!, Ride(bob).battleEntity!);
        Run(1);
        var (copyOfHers, copyOfHis) = (CopyOf(hers, bob), CopyOf(his, ann));

        float before = his.GetHP();
        var stood = his.Object.Position;
        ann.Do(() => hers.UseBasicAttack(copyOfHis));
        Run(0.3f);
        Assert.Equal((true, true, before), (hers.BasicAttack!.IsBusy, copyOfHers.BasicAttack!.IsBusy, his.GetHP()));
        Run(3);
        Assert.Equal((false, false), (hers.BasicAttack.IsBusy, copyOfHers.BasicAttack.IsBusy));
        Assert.InRange(before - his.GetHP(), 1, before / 2);
        Assert.True(Vector3.Distance(stood, his.Object.Position) > 0.5f);
        Assert.InRange(Vector3.Distance(copyOfHis.Object.Position, his.Object.Position), 0, 0.2f);

        before = his.GetHP();
        ann.Do(() => hers.UseBasicAttack(copyOfHis));
        Run(0.2f);
        bob.Do(() => his.UseAbility(his.GetAbility<Block>()!, his));
        Run(3);
        Assert.Equal(before, his.GetHP());

        // A match tells the others what somebody's dinosaur is.
        static BattleEntity CopyOf(BattleEntity original, GameHost game) => game.Do(() =>
        {
            var copy = NetView.Find(original.NetView!.ViewId)!.Object.Get<Dino>()!;
            copy.characterData = CharacterDataContainer.GetCharacterData(3)!;
            copy.battleEntity!.Initialize(new DefaultBattleable(new Stats(original.Stats), original.GetHP()), copy, null);
            return copy.battleEntity;
        });
    }

    [Fact]
    public void A_newcomer_finds_the_other_in_the_saddle()
    {
        var ann = NewPlayer("Ann");
        var dino = Ride(ann);
        Run(1);
        var bob = NewPlayer("Bob");
        Run(2);

        var rider = OtherRider(bob);
        var copy = bob.Do(() => Objects.All<Dino>().Single());
        Assert.Equal(rider.Object, copy.Object.Parent);
        Assert.True(bob.Do(() => Vector3.Distance(copy.Object.Position, dino.Object.Position)) < 0.1f);
        Assert.True(bob.Do(() => Vector3.Distance(rider.riderAnim.Object.Position, copy.saddleNode.Position)) < 0.5f);
        Assert.True(bob.Do(() => rider.riderAnim.GetBool("OnDino")));
        Assert.Null(bob.Do(copy.Object.Get<TargettableDino>));
        Assert.Equal("Ann", rider.playerNameOverlay!.nameLabel.text);
        Assert.Contains("1", rider.playerNameOverlay.rankLabel!.text);

        foreach (var (isHiding, layer) in new[] { (true, Layers.Invisible), (false, Layers.Players) })
        {
            bob.Do(() => NetPlayersManager.instance!.IsHidingOtherPlayers = isHiding);
            ann.Do(OwnRider(ann).DismountInstant);
            Run(0.3f);
            Assert.Equal([(int)layer], rider.Object.AllBelow().Select(part => part.Layer).Distinct());
            ann.Do(() =>
            {
                OwnRider(ann).MountInstant(dino);
                OwnRider(ann).SetPlayingAsDino(true); // and he is shown again meanwhile
            });
            Run(0.3f);
        }
    }

    [Fact]
    public void Who_is_hidden_during_a_fight_leaves_neither_spray_nor_dust_nor_a_tool_in_the_air()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var rider = OwnRider(ann);
        foreach (bool isHidden in new[] { true, false })
        {
            bob.Do(() => NetPlayersManager.instance!.IsHidingOtherPlayers = isHidden);
            ann.Do(() =>
            {
                rider.joyPawn.MoveTo(Stroll.OnGround(new(0, 0, 22)));
                rider.MountInstant(DinoSpawner.SpawnOnline(new PlayerDino(Keeping.Wild("PteranodonA", level: 5)), rider, rider.Object.Position, Quaternion.Identity));
            });
            Run(1);
            HashSet<string> seen = [];
            Do(() => Input.Set(Key.W, true), seconds: 4);
            Do(() =>
            {
                Input.Set(Key.W, false);
                Input.Set(Key.Shift, true);
            }, seconds: 2);
            Do(() =>
            {
                Input.Set(Key.Shift, false);
                rider.DismountInstant();
                rider.riderAnim.SetBool("Mining", true);
            }, seconds: 2);
            ann.Do(() => rider.riderAnim.SetBool("Mining", false));
            Assert.Equal(isHidden ? [] : ["Pickaxe", "Splash", "WingDust"], seen.Order());

            void Do(Action deed, float seconds)
            {
                ann.Do(deed);
                for (float time = 0; time < seconds; time += 0.1f)
                {
                    Run(0.1f);
                    seen.UnionWith(bob.Do(() => Scenes.All.SelectMany(static scene => scene.Roots).Where(static root => root is { IsHidden: false, Name: "Splash" or "WingDust" })
                        .Concat(OtherRider(bob).Object.AllBelow().Where(static part => !part.IsHidden && part.Get<HeldTool>() is not null))
                        .Select(static part => part.Name)));
                }
            }
        }
    }

    [Theory]
    [InlineData(CraftingResourcesAndCraftableKeys.HERB, 1)]
    [InlineData(CraftingResourcesAndCraftableKeys.QUEST_ITEM1, 0)]
    public void Others_see_a_tool_only_in_the_hand_of_whoever_needs_one(CraftingResourcesAndCraftableKeys kind, int tools)
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var rider = OwnRider(ann);
        ann.Do(() =>
        {
            Objects.Copy(Assets.Template("quests/Compass")!, rider.Object.Position);
            rider.riderResourceGathering.PerformResourceGather(Objects.All<CraftingResource>().First(node => node.ResourceType == kind && node.Amount > 0));
        });
        Run(0.7f);
        Assert.Equal((true, tools), bob.Do(() => (OtherRider(bob).riderAnim.GetBool("Gather"), OtherRider(bob).Object.GetAllBelow<HeldTool>().Count())));
    }

    /// <summary>As on a slow machine that is busy with loading. The clock goes on meanwhile.</summary>
    [Theory]
    [InlineData(8), InlineData(30)]
    public void Whose_game_stood_still_finds_in_the_saddle_who_came_meanwhile(float seconds)
    {
        var ann = GameHost.InBase(service, "Ann", prepare: () => Net.Use(service.NewLine(), () => service.Now));
        games.Add(ann);
        Run(1);
        games.Remove(ann);
        var bob = NewPlayer("Bob");
        var dino = Ride(bob);
        Run(seconds);
        games.Add(ann);
        Run(2);
        Assert.DoesNotContain(ann.Log, static entry => entry.Text.StartsWith("Dropped"));
        Assert.Equal(OtherRider(ann).Object, ann.Do(() => NetView.Find(dino.netView!.ViewId)?.Object.Parent));
    }

    [Fact]
    public void Nobody_unseats_another_sits_on_his_dinosaur_or_changes_it()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var dino = Ride(ann);
        var rider = OwnRider(ann);
        Run(2);
        int id = dino.netView!.ViewId;
        var copy = bob.Do(() => NetView.Find(id)!);
        bool[] Look() => bob.Do(() => copy.Object.AllBelow().Select(part => part.ActiveSelf).ToArray());
        var look = Look();

        bob.Do(() =>
        {
            foreach (var view in new[] { OtherRider(bob).netView!, OwnRider(bob).netView! })
            {
                view.Call(nameof(MountingController.DismountRPC), To.Others, id, true);
                view.Call(nameof(MountingController.MountRPC), To.Others, id, true);
                view.Call(nameof(MountingController.DinoModeRPC), To.Others, id);
                view.Call(nameof(RiderPlayAsDino.SetPlayingAsDino), To.Others, true, id);
            }
            copy.Call(nameof(Dino.SetDinoData), To.Others, (byte)3, true);
        });
        ann.Do(() =>
        {
            foreach (byte level in new byte[] { 0, 4 }) dino.netView.Call(nameof(Dino.SetDinoData), To.Others, level, true);
        });
        var hers = ann.Do(() => dino.Object.AllBelow().Select(part => part.ActiveSelf).ToArray());
        Run(0.5f);

        Assert.Equal((dino, rider.Object, false), (rider.MountedDino, dino.Object.Parent, rider.PlayingAsDino));
        Assert.Equal(hers, ann.Do(() => dino.Object.AllBelow().Select(part => part.ActiveSelf).ToArray()));
        Assert.Equal(look, Look());
    }

    [Fact]
    public void Whoever_rides_into_an_area_or_back_after_a_loss_is_seen_in_the_saddle()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        Travel(bob, SceneNames.JUNGLE_SCENE);
        var dino = Ride(ann);
        Travel(ann, SceneNames.JUNGLE_SCENE);
        Run(1);
        AssertRides();

        ann.Line.IsPulled = true;
        Together.RunUntil(() => RidersIn(bob).Length == 1, [.. games]);
        ann.Line.IsPulled = false;
        Together.RunUntil(() => RidersIn(bob).Length == 2, [.. games]);
        Run(2);
        AssertRides();

        void AssertRides()
        {
            var rider = OtherRider(bob);
            var copy = bob.Do(() => Objects.All<Dino>().Single(one => one.netView is { IsMine: false }));
            Assert.Equal(OwnRider(ann).Object, dino.Object.Parent);
            Assert.Equal(rider.Object, copy.Object.Parent);
            Assert.True(bob.Do(() => Vector3.Distance(copy.Object.Position, dino.Object.Position)) < 0.2f);
            Assert.True(bob.Do(() => rider.riderAnim.GetBool("OnDino")));
        }
    }

    [Theory]
    [InlineData(0, 0)] // seconds after he gets on and off again
    [InlineData(0.3f, 0)]
    [InlineData(2, 0)]
    [InlineData(2, 0.3f)]
    public void When_his_dinosaur_goes_all_see_him_on_foot_and_then_on_the_next(float on, float off)
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var dino = Ride(ann);
        var rider = OwnRider(ann);
        ann.Do(rider.DismountInstant);
        Run(1);
        ann.Do(() => rider.Mount(dino));
        Run(on);
        if (off > 0) ann.Do(rider.Dismount);
        Run(off);
        ann.Do(() => Objects.Destroy(dino.Object));
        Run(0.5f);
        var copy = OtherRider(bob);
        foreach (var (game, seen) in new[] { (ann, rider), (bob, copy) })
            Assert.Equal((seen.Object, 0), game.Do(() => (seen.riderAnim.Object.Parent, Objects.All<Dino>().Count())));
        Assert.InRange(Vector3.Distance(rider.riderAnim.Object.Position, copy.riderAnim.Object.Position), 0, 0.2f);

        Ride(ann);
        Run(1);
        foreach (var (game, seen) in new[] { (ann, rider), (bob, copy) })
            Assert.Equal(game.Do(() => Objects.All<Dino>().Single().saddleNode), seen.riderAnim.Object.Parent);
    }

    [Fact]
    public void A_saddle_is_seen_by_others_as_soon_as_it_is_put_on()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var dino = Ride(ann);
        Run(1);
        var copy = bob.Do(() => NetView.Find(dino.netView!.ViewId)!.Object.Get<Dino>()!);
        Assert.False(bob.Do(() => copy.saddle!.ActiveSelf));

        ann.Do(() =>
        {
            var saddle = CraftingData.Instance!.CraftingResourcesAndCraftables.GetCorrectSaddle(dino.species)!;
            saddle.Amount = 1;
            Assert.True(Saddler.PutOn(dino, saddle));
        });
        Run(0.5f);
        Assert.True(bob.Do(() => copy.saddle!.ActiveSelf));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Whoever_stops_to_be_his_dinosaur_leaves_it_with_a_saddle_only_if_it_has_one(bool isSaddled)
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var dino = Ride(ann);
        ann.Do(() =>
        {
            ((PlayerDino)dino.dinoBlueprint!).SetIsSaddled(isSaddled);
            OwnRider(ann).BecomeDinoInstant(dino);
        });
        Run(1);
        var copy = bob.Do(() => NetView.Find(dino.netView!.ViewId)!.Object.Get<Dino>()!);
        ann.Do(isSaddled ? OwnRider(ann).DismountInstant : OwnMount.GetOnOrOff); // to tame another one
        Run(1);
        Assert.Equal((isSaddled, isSaddled), (dino.saddle!.ActiveSelf, copy.saddle!.ActiveSelf));
        ann.Do(OwnMount.GetOnOrOff);
        Run(3);
        Assert.Equal((dino, !isSaddled), ann.Do(() => (Game.CurrentMountedDino, OwnRider(ann).PlayingAsDino)));
    }

    [Fact]
    public void Others_see_him_climb_a_giant_and_get_off_without_a_jump()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var rider = OwnRider(ann);
        var giant = ann.Do(() =>
        {
            var record = new PlayerDino(DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/Trex")!, 5, 2, -1, storyAIDino: false));
            return DinoSpawner.SpawnOnline(record, rider, rider.Object.Position + new Vector3(4, 0, 0), Quaternion.Identity);
        });
        Run(1);
        var copy = OtherRider(bob);
        int hip = copy.riderAnim.model!.NodeIndex("hip");
        Vector3 Hips() => bob.Do(() => copy.riderAnim.Object.PointToWorld(copy.riderAnim.Pose![hip].Position));

        foreach (var change in (Action[])[() => rider.Mount(giant), rider.Dismount])
        {
            ann.Do(change);
            var before = Hips();
            float farthest = 0;
            for (int i = 0; i < 130; i++)
            {
                Run(Time.FrameSeconds);
                var now = Hips();
                farthest = MathF.Max(farthest, Vector3.Distance(before, now));
                before = now;
            }
            Assert.InRange(farthest, 0.03f, 0.5f);
            Assert.Equal(ann.Do(() => rider.MountedDino is not null), bob.Do(() => copy.riderAnim.Object.Parent != copy.Object));
        }
    }

    /// <summary>His figure is on its way from the saddle to the ground then.</summary>
    [Fact]
    public void Whatever_happens_while_somebody_gets_off_he_stays_whole_for_all()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var (dino, rider) = (Ride(bob), OwnRider(bob));
        ann.Do(static () => GameManager.Instance!.TogglePlayerVisibility(false));
        GetOff();
        ann.Do(static () => GameManager.Instance!.TogglePlayerVisibility(true));
        Run(3);
        Assert.Equal((int)Layers.Players, ann.Do(() => OtherRider(ann).riderAnim.Object.Layer));

        GetOff();
        bob.Do(static () => Net.LeaveRoom()); // he comes back by himself, with another number
        Together.RunUntil(() => RidersIn(ann).Length == 1, [.. games]);
        Together.RunUntil(() => RidersIn(ann).Length == 2, [.. games]);
        Assert.NotNull(ann.Do(() => NetView.Find(rider.riderAnim.Object.Get<NetView>()!.ViewId)));

        GetOff();
        Travel(ann, SceneNames.JUNGLE_SCENE);
        ann.Do(static () => Assert.DoesNotContain(Objects.All<NetView>(), static view => view is { OwnerNumber: > 0, IsMine: false }));

        void GetOff()
        {
            bob.Do(() => rider.MountInstant(dino));
            Run(1);
            bob.Do(rider.Dismount);
            Run(0.2f);
            Assert.True(rider.isInTransition);
        }
    }

    [Fact]
    public void A_dying_dinosaur_is_seen_where_it_falls()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var dino = Ride(ann);
        Run(1);
        var copy = bob.Do(() => NetView.Find(dino.netView!.ViewId)!.Object);
        ann.Do(() => dino.animator.SetBool(AnimationManager.DEAD, true));
        Run(0.5f);
        ann.Do(() => OwnRider(ann).Object.Position += new Vector3(5, 0, 0));
        Run(1);
        Assert.InRange(Vector3.Distance(dino.Object.Position, copy.Position), 0, 0.5f);
    }

    [Fact]
    public void A_mount_that_comes_off_a_slope_tilts_without_a_jerk_for_others()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var dino = Ride(ann);
        ann.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("On a slope") { Position = Stroll.OnGround(new(-5, 0, 22)) }));
        Run(3);
        var copy = bob.Do(() => NetView.Find(dino.netView!.ViewId)!.Object);
        float Tilt() => bob.Do(() => MathF.Acos(MathF.Min(1, copy.Up.Y)) * 180 / MathF.PI);
        ann.Do(() => Input.Set(Key.W, true));
        float first = Tilt(), before = first, change = 0, jerk = 0;
        for (int i = 0; i < 150; i++)
        {
            Run(Time.FrameSeconds);
            float now = Tilt();
            jerk = MathF.Max(jerk, MathF.Abs(now - before - change));
            (before, change) = (now, now - before);
        }
        Assert.True(first - before > 15);
        Assert.InRange(jerk, 0, 0.7f);
    }

    [Fact]
    public void In_the_story_others_see_every_blow_once()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        var dino = Ride(ann);
        Run(1);
        var copy = bob.Do(() => NetView.Find(dino.netView!.ViewId)!.Object.Get<Dino>()!.animator);
        List<string> seen = ["Idle"];
        ann.Do(() => dino.animator.speed = 0.8f); // a heavy blow stops him for a moment
        for (int blow = 0; blow < 2; blow++)
        {
            ann.Do(() => dino.animator.SetBool(AnimationManager.ATTACKING, true));
            Watch(() => ann.Do(() => dino.animator.State is { Name: "Attack 1", NormalisedTime: > 0.95f }));
            ann.Do(() => dino.animator.SetBool(AnimationManager.ATTACKING, false));
            Watch(() => ann.Do(() => dino.animator.State is { Name: not "Attack 1", NormalisedTime: > 0.2f }));
        }
        Assert.Equal(2, seen.Count(state => state == "Attack 1"));

        void Watch(Func<bool> isOver)
        {
            for (int frames = 0; frames < 600 && !isOver(); frames++)
            {
                Run(1 / 60f);
                if (seen[^1] != copy.State.Name) seen.Add(copy.State.Name);
            }
        }
    }

    [Fact]
    public void A_survivor_does_not_arrive_where_another_stands()
    {
        var (ann, bob) = (NewPlayer("Ann", RoomType.Survival), NewPlayer("Bob", RoomType.Survival));
        var taken = ann.Do(() => PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: false)!);
        ann.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(taken.Object));
        Run(1);
        for (int i = 0; i < 40; i++)
            Assert.NotEqual(taken.Object.Name, bob.Do(() => PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: false)!.Object.Name));
    }

    /// <summary>Friends who play side by side wake up in the same hay.</summary>
    [Fact]
    public void The_story_puts_a_rider_beside_another_and_not_into_him()
    {
        var (ann, bob) = (NewPlayer("Ann"), NewPlayer("Bob"));
        Ride(ann);
        Ride(bob);
        Run(1);
        Vector3 first = Arrive(ann), second = Arrive(bob);
        Assert.Equal((143, -48), (first.X, first.Z));
        Assert.InRange(Vector3.Distance(first, second), 4, 20);

        Vector3 Arrive(GameHost game)
        {
            game.Do(() => PlayerSpawner.instance!.MovePlayerBeside(new SceneObject("Bed") { Position = new(143, 8, -48) }));
            var place = OwnRider(game).Object.Position;
            Run(1);
            return place;
        }
    }

    [Fact]
    public void In_a_match_others_hear_of_health_and_of_every_death_once()
    {
        var (ann, bob) = (NewPlayer("Ann", RoomType.TeamPvP), NewPlayer("Bob", RoomType.TeamPvP));
        Run(1);
        var (victim, copy, killer) = (OwnRider(ann).battleEntity, OtherRider(bob).battleEntity, OtherRider(ann).battleEntity);
        List<int> killers = [], scores = [];
        ann.Do(() =>
        {
            var stream = OwnRider(ann).Object.Get<CompressedHealthView>()!;
            stream.SetBattleEntityToTrack(victim);
            stream.OnSendingKiller.Add(scores.Add);
            victim.CurrentHealth = 40.7f;
        });
        bob.Do(() =>
        {
            copy.Initialize(new DefaultBattleable(new Stats(100, 0), 100), null);
            var stream = OtherRider(bob).Object.Get<CompressedHealthView>()!;
            stream.SetBattleEntityToTrack(copy);
            stream.OnReceivedKiller.Add((by, reason) => killers.AddRange([by, reason]));
        });
        Run(0.5f);
        Assert.Equal(40, copy.CurrentHealth);

        int own = OwnRider(bob).battleEntity.NetView!.ViewId;
        for (int death = 1; death <= 2; death++)
        {
            ann.Do(() => victim.ApplyDamage(killer, 1000));
            Run(0.5f);
            Assert.Equal(0, copy.CurrentHealth);
            Assert.Equal([.. Enumerable.Repeat(new[] { own, -1 }, death).SelectMany(two => two)], killers);
            Assert.Equal(death, scores.Count);

            ann.Do(() => victim.Revive(100));
            Run(5); // nobody dies again sooner
        }
    }

    [Fact]
    public void Others_hear_what_a_survivor_died_of()
    {
        var (ann, bob) = (NewPlayer("Ann", RoomType.Survival), NewPlayer("Bob", RoomType.Survival));
        Run(1);
        var (victim, copy) = (OwnRider(ann).battleEntity, OtherRider(bob).battleEntity);
        List<int> reasons = [];
        ann.Do(() =>
        {
            victim.Object.Add<SurvivalPlayer>();
            OwnRider(ann).Object.Get<CompressedHealthView>()!.SetBattleEntityToTrack(victim);
        });
        bob.Do(() =>
        {
            copy.Initialize(new DefaultBattleable(new Stats(100, 0), 100), null);
            copy.Object.Add<SurvivalPlayer>();
            var stream = OtherRider(bob).Object.Get<CompressedHealthView>()!;
            stream.SetBattleEntityToTrack(copy);
            stream.OnReceivedKiller.Add((_, reason) => reasons.Add(reason));
        });

        foreach (var (food, water) in new[] { (0, 0), (1, 0), (1, 1) })
        {
            ann.Do(() =>
            {
                victim.Revive(100);
                (victim.SurvivalPlayer!.hungerResource.Value, victim.SurvivalPlayer.thirstResource.Value) = (food, water);
            });
            Run(0.2f);
            ann.Do(() => victim.ApplyDamage(victim, 1000));
            Run(CutsceneSequenceManager.SecondsOfDefeat);
        }
        Assert.Equal([0, 1, -1], reasons);
    }

    public void Dispose()
    {
        foreach (var game in games) game.Dispose();
        service.Dispose();
    }

    [Fact]
    public void High_grass_goes_on_hiding_him_when_somebody_comes()
    {
        var ann = NewPlayer("Ann");
        Vector3 Parted() => ann.Do(static () => ShaderGlobals.Values.Vector("_GrassPos") is var place ? new Vector3(place.X, place.Y, place.Z) : default);
        ann.Do(static () => Game.LocalRider!.joyPawn.MoveTo(Objects.Named("High grass 3")!.Position));
        Run(0.2f);
        var hidden = ann.Do(static () => Game.LocalRider!.Object.Position);
        Assert.InRange(Vector3.Distance(hidden, Parted()), 0, 0.1f);

        NewPlayer("Bob");
        Run(1);
        Assert.InRange(Vector3.Distance(hidden, Parted()), 0, 0.1f);
    }
}

namespace PexloGames.Tests;

public class MountingTests
{
    [Fact]
    public void The_player_gets_on_and_off()
    {
        using var paddock = new Paddock();
        var game = paddock.Game;
        var rider = paddock.Rider;
        var dino = paddock.Dino;

        game.Do(() => rider.Mount(dino));
        game.Run(0.5f);
        Assert.True(rider.isInTransition);
        Assert.False(rider.joyPawn.CanMove);

        game.Run(1); // the higher the saddle, the longer it takes
        game.Do(() =>
        {
            Assert.Equal((dino, false, true), (rider.MountedDino, rider.isInTransition, rider.joyPawn.CanMove));
            Assert.Equal(rider.Object, dino.Object.Parent);
            Assert.InRange(Vector3.Distance(rider.riderAnim.Object.Position, dino.saddleNode.Position + new Vector3(0, 0.2f, 0)), 0, 0.02f);
            Assert.Equal(((int)Layers.Players, (int)Layers.ClickableButNotTargettable), (dino.Object.Layer, dino.clickableColliderTransform!.Layer));
            Assert.Equal((dino, dino.battleEntity), (rider.lastMountedDino, rider.CurrentBattleEntity));
        });

        game.Do(rider.Dismount);
        game.Run(1.8f);
        game.Do(() =>
        {
            Assert.Equal((null, false, true), (rider.MountedDino, rider.isInTransition, rider.joyPawn.CanMove));
            Assert.Null(dino.Object.Parent);
            Assert.InRange(Vector3.Distance(rider.Object.Position, dino.mountingNode.Position), 0, 0.5f);
            Assert.InRange(rider.riderAnim.Object.LocalPosition.Length(), 0, 0.01f);
            Assert.Equal((int)Layers.Horse, dino.Object.Layer);
        });
    }

    [Theory]
    [InlineData(true, "On foot, one blow can knock you out. Press R twice to ride your dinosaur")]
    [InlineData(false, "Your dinosaur has no saddle yet. Press R and saddle it")]
    public void Who_was_knocked_out_on_foot_is_told_what_he_can_do_with_his_dinosaur(bool isSaddled, string told)
    {
        using var game = GameHost.InBase();
        game.Do(() => Keeping.Give("StegosaurusA").SetIsSaddled(isSaddled));
        StorySteps.GoTo(game, "Pick herbs");
        StorySteps.HearOut(game);
        game.Do(static () => Game.LocalRider!.battleEntity.ApplyDamage(Game.LocalRider.battleEntity, 100000));
        Assert.True(game.Player.RunUntil(() => game.Told == told, 30));
    }

    [Fact]
    public void In_the_saddle_he_recovers_from_what_he_suffered_on_foot()
    {
        using var game = GameHost.InBase();
        Assert.Equal((7, 100), game.Do(static () =>
        {
            var onFoot = Game.LocalRider!.battleEntity;
            onFoot.SetHP(7);
            float hurt = onFoot.GetHP();
            Keeping.Give("TriceratopsA").Ride();
            return (hurt, onFoot.GetHP());
        }));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Whoever_is_thrown_through_the_air_can_save_himself_into_his_saddle_and_else_does_not_stay_crooked(bool savesHimself)
    {
        using var game = GameHost.InBase();
        var (rider, mount, wild) = game.Do(static () =>
        {
            var own = Keeping.Saddle("StegosaurusA", level: 5);
            var player = Game.LocalRider!;
            player.DismountInstant();
            var place = player.Object.Position + new Vector3(5, 0, 0);
            return (player, own, DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", level: 14), null, place, Quaternion.Identity, true, isOwnedByPlayer: false).battleEntity!);
        });
        game.Run(0.3f);
        float ground = rider.Object.Position.Y;
        game.Do(() => wild.UseAbility(wild.GetAbility<Toss>()!, rider.battleEntity));
        Assert.True(game.Player.RunUntil(() => rider.Object.Position.Y > ground + 3, 3));
        if (savesHimself) game.Do(() => rider.Mount(mount));
        game.Run(3);
        Assert.Equal((savesHimself ? mount : null, !savesHimself), game.Do(() => (rider.MountedDino, rider.battleEntity.IsDead)));
        var seat = savesHimself ? mount.saddleNode : rider.Object;
        Assert.InRange(game.Do(() => Vector3.Distance(rider.riderAnim.Object.Position, seat.Position)), 0, 0.3f);
        Assert.InRange(rider.Object.Up.Y, 0.99f, 1.01f);
    }

    [Fact]
    public void Whoever_fetches_a_dinosaur_while_he_is_thrown_sits_on_it_on_the_ground()
    {
        using var game = GameHost.InBase();
        var (rider, own, wild) = game.Do(static () =>
        {
            var player = Game.LocalRider!;
            var place = player.Object.Position + new Vector3(5, 0, 0);
            return (player, Keeping.Give("StegosaurusA"),
                DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", level: 14), null, place, Quaternion.Identity, true, isOwnedByPlayer: false).battleEntity!);
        });
        game.Run(0.3f);
        float ground = rider.Object.Position.Y;
        game.Do(() => wild.UseAbility(wild.GetAbility<Toss>()!, rider.battleEntity));
        Assert.True(game.Player.RunUntil(() => rider.Object.Position.Y > ground + 4, 3));
        game.Do(() => own.Ride());
        game.Run(1);
        Assert.InRange(rider.Object.Position.Y - ground, -1, 1);
    }

    [Fact]
    public void On_the_way_into_the_saddle_and_out_of_it_nothing_jumps()
    {
        using var paddock = new Paddock("Trex");
        var game = paddock.Game;
        var rider = paddock.Rider;
        var dino = paddock.Dino;
        int hip = rider.riderAnim.model!.NodeIndex("hip");
        Vector3 Hips() => game.Do(() => rider.riderAnim.Object.PointToWorld(rider.riderAnim.Pose![hip].Position));

        var before = Hips();
        void Watch(Action what, float seconds)
        {
            game.Do(what);
            for (int i = 0; i < seconds * 60; i++)
            {
                game.Frames(1);
                var now = Hips();
                Assert.InRange(Vector3.Distance(before, now), 0, 0.5f);
                Assert.InRange(now.Y, 0.6f, 7);
                before = now;
            }
        }
        Watch(() => rider.Mount(dino), 1.5f);
        Watch(rider.Dismount, 1.5f);
    }

    [Fact]
    public void A_giant_is_climbed_along_its_flank_and_feels_it()
    {
        using var paddock = new Paddock("Trex");
        var game = paddock.Game;
        var rider = paddock.Rider;
        var dino = paddock.Dino;
        int hip = rider.riderAnim.model!.NodeIndex("hip"), foot = rider.riderAnim.model!.NodeIndex("LeftFoot");
        game.Do(() => rider.Mount(dino));
        float before = 0, steepest = 0, nearest = 9;
        for (int i = 0; i < 60; i++)
        {
            game.Frames(1);
            game.Do(() =>
            {
                var model = rider.riderAnim.Object;
                var pose = rider.riderAnim.Pose!;
                float height = model.PointToWorld(pose[hip].Position).Y;
                if (i > 0) steepest = MathF.Max(steepest, height - before);
                before = height;
                var step = model.PointToWorld(pose[foot].Position);
                if (step.Y is > 1 and < 2.5f) nearest = MathF.Min(nearest, Footprint.Of(dino.Object).DistanceTo(step));
            });
        }
        Assert.InRange(steepest * 60, 1, 10);
        Assert.InRange(nearest, -1, 0.4f);
        Assert.Equal("Burden", game.Do(() => dino.animator.State.Name));
    }

    [Theory]
    [InlineData("Trex", -3)]
    [InlineData("Trex", 3)]
    [InlineData("TriceratopsA", 3)]
    [InlineData("VelociraptorA", 3)]
    public void He_climbs_up_on_the_side_where_he_stands(string kind, float side)
    {
        using var paddock = new Paddock(kind);
        var game = paddock.Game;
        var rider = paddock.Rider;
        int hip = rider.riderAnim.model!.NodeIndex("hip");
        game.Do(() => rider.Object.Position = new(side, 0, 0));
        game.Frames(2);
        game.Do(() => rider.Mount(paddock.Dino));
        float deepest = game.Do(() => paddock.Dino.saddleNode.Position.Y) * 0.7f;
        for (int i = 0; i < 90; i++)
        {
            game.Frames(1);
            var now = game.Do(() => rider.riderAnim.Object.PointToWorld(rider.riderAnim.Pose![hip].Position));
            if (now.Y < deepest) Assert.InRange(now.X * MathF.Sign(side), 0.4f, 4);
        }
        Assert.InRange(game.Do(() => Vector3.Distance(rider.riderAnim.Object.Position, paddock.Dino.saddleNode.Position)), 0, 0.3f);
    }

    [Fact]
    public void Nobody_takes_a_dinosaur_of_somebody_else_or_a_second_one()
    {
        using var paddock = new Paddock(more: """, "Stranger": { "template": "HumanRider (Female)", "position": [20, 0, 20] }""");
        var game = paddock.Game;
        var rider = paddock.Rider;
        var stranger = game.Do(() => Objects.All<Rider>().First(other => other != rider));
        var (theirs, wild) = (paddock.AddDino("VelociraptorA", new(20, 0, 24), stranger), paddock.AddDino("VelociraptorA", new(-20, 0, 0)));

        game.Do(() => rider.Mount(theirs));
        Assert.Null(rider.MountedDino);

        game.Do(() => rider.MountInstant(wild));
        game.Run(1);
        game.Do(() => rider.Mount(paddock.Dino));
        Assert.Equal((wild, null), (rider.MountedDino, rider.lastMountedDino));
    }

    [Fact]
    public void A_clip_that_never_ends_does_not_hold_the_player()
    {
        using var paddock = new Paddock();
        var game = paddock.Game;
        var rider = paddock.Rider;
        game.Do(() => rider.Mount(paddock.Dino));
        game.Run(0.2f);
        game.Do(() => rider.riderAnim.Enabled = false);
        game.Run(2.2f);
        Assert.Equal((paddock.Dino, false, true), (rider.MountedDino, rider.isInTransition, rider.joyPawn.CanMove));

        game.Do(rider.Dismount);
        game.Run(2.2f);
        Assert.Equal((null, false, true), (rider.MountedDino, rider.isInTransition, rider.joyPawn.CanMove));
    }

    [Fact]
    public void Seated_twice_he_still_gets_his_own_teleport_distance_back()
    {
        using var paddock = new Paddock();
        var game = paddock.Game;
        var rider = paddock.Rider;
        var dino = paddock.Dino;
        var stream = rider.Object.Get<CompressedTransformView>()!;
        (stream.TeleportDistance, dino.Object.Get<CompressedTransformView>()!.TeleportDistance) = (7, 20);

        game.Do(() => rider.MountInstant(dino));
        game.Do(() => rider.MountInstant(dino));
        Assert.Equal(20, stream.TeleportDistance);
        game.Do(rider.DismountInstant);
        Assert.Equal(7, stream.TeleportDistance);
    }

    [Fact]
    public void Who_plays_as_a_dinosaur_is_not_seen_in_the_saddle()
    {
        using var paddock = new Paddock();
        var game = paddock.Game;
        var rider = paddock.Rider;
        var dino = paddock.Dino;
        (int, bool) Look() => game.Do(() => (rider.riderAnim.Object.Layer, dino.saddle!.ActiveSelf));
        game.Do(() =>
        {
            PlayerDino record = new(dino.dinoBlueprint!);
            record.SetIsSaddled(true);
            dino.AssignBlueprint(record, offlineDino: true);
        });

        game.Do(() => rider.BecomeDinoInstant(dino));
        game.Run(1);
        Assert.Equal((dino, true), (rider.MountedDino, rider.PlayingAsDino));
        Assert.Equal(((int)Layers.Invisible, false), Look());

        game.Do(() => rider.SetPlayingAsDino(false));
        Assert.Equal((dino, ((int)Layers.Players, true)), (rider.MountedDino, Look()));
        game.Do(rider.DismountInstant);
        Assert.Equal((null, rider.Object), (rider.MountedDino, rider.riderAnim.Object.Parent));
    }

    [Fact]
    public void Who_plays_as_a_dinosaur_without_a_saddle_gets_off_and_becomes_it_again()
    {
        using var paddock = new Paddock();
        var (game, rider, dino) = (paddock.Game, paddock.Rider, paddock.Dino);
        game.Do(() =>
        {
            dino.AssignBlueprint(new PlayerDino(dino.dinoBlueprint!), offlineDino: true);
            rider.BecomeDinoInstant(dino);
        });
        foreach (bool isDino in (bool[])[false, true])
        {
            game.Run(1);
            game.Do(OwnMount.GetOnOrOff);
            game.Run(2);
            var layer = isDino ? Layers.Invisible : Layers.Players;
            Assert.Equal((isDino, isDino, (int)layer), (rider.MountedDino is not null, rider.PlayingAsDino, rider.riderAnim.Object.Layer));
        }
    }
}

namespace PexloGames.Tests;

public class WanderingTests
{
    [Theory]
    [InlineData(10)]
    [InlineData(4)] // as in a habitat: hardly more than its own length
    public void A_dinosaur_walks_about_near_its_place_and_rests_in_between(float radius)
    {
        using var paddock = new Paddock();
        var game = paddock.Game;
        var home = new Vector3(30, 0, 30);
        var dino = paddock.AddDino("TriceratopsA", home);
        game.Frames(2);
        game.Do(() => dino.AI!.WanderRadius = radius);

        var (walked, rested, before) = (0f, 0f, home);
        for (int i = 0; i < 60 * 10; i++)
        {
            game.Frames(6);
            var now = dino.Object.Position;
            float speed = Vector3.Distance(before, now) * 10;
            if (speed > 0.5f) walked += 0.1f;
            else rested += 0.1f;
            Assert.InRange(speed, 0, 2.3f);
            Assert.InRange(Vector3.Distance(home, now), 0, 13);
            before = now;
        }
        Assert.InRange(walked, 5.5f, 50);
        Assert.InRange(rested, 10, 54);
    }

    [Fact]
    public void A_wild_giant_does_not_walk_up_to_a_player_who_stands_in_its_meadow()
    {
        using var game = GameHost.InBase();
        Vector3 meadow = new(-90, 8, -158);
        var giant = game.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(meadow + new Vector3(0, 0, 10));
            var record = Keeping.Wild("BrontosaurusA", level: 5);
            return DinoSpawner.SpawnAIDino(record, null, meadow, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Frames(3);
        game.Do(() =>
        {
            giant.AI!.CanAttack = false;
            giant.AI.WanderRadius = 12;
        });
        var player = game.Do(() => Game.LocalRider!.Object.Position);
        float walked = 0;
        for (int i = 0; i < 200; i++)
        {
            var before = giant.Object.Position;
            game.Run(1);
            walked += Vector3.Distance(before, giant.Object.Position);
            Assert.True(Footprint.Of(giant.Object).ReachFrom(player) > 1, $"After {i} seconds");
        }
        Assert.True(walked > 10);
    }

    [Fact]
    public void A_dinosaur_at_home_does_not_walk_through_who_lives_with_it()
    {
        using var paddock = new Paddock("StegosaurusA");
        var game = paddock.Game;
        var (dino, rider) = (paddock.Dino, paddock.Rider);
        game.Do(() =>
        {
            dino.EnableTamedDinoAI();
            dino.AI!.WanderRadius = 9;
        });
        float walked = 0;
        for (int i = 0; i < 200; i++)
        {
            if (i % 20 == 0) // he stands in its way
                game.Do(() => rider.joyPawn.MoveTo(dino.Object.Position + dino.Object.Forward * (Footprint.Of(dino.Object).Snout + 1.5f)));
            var before = dino.Object.Position;
            game.Run(1);
            walked += Vector3.Distance(before, dino.Object.Position);
            Assert.True(Footprint.Of(dino.Object).DistanceTo(rider.Object.Position) > 0, $"After {i} seconds");
        }
        Assert.True(walked > 10, $"It walked {walked}");
    }

    [Fact]
    public void Whoever_stays_before_its_snout_does_not_keep_it_there()
    {
        using var paddock = new Paddock("StegosaurusA");
        var game = paddock.Game;
        var (dino, rider) = (paddock.Dino, paddock.Rider);
        game.Do(() =>
        {
            dino.EnableTamedDinoAI();
            rider.joyPawn.MoveTo(dino.Object.Position + dino.Object.Forward * (Footprint.Of(dino.Object).Snout + 0.3f));
        });
        float nearest = 1;
        Assert.True(game.Player.RunUntil(() =>
        {
            float gap = Footprint.Of(dino.Object).DistanceTo(rider.Object.Position);
            nearest = MathF.Min(nearest, gap);
            return gap > 3;
        }, 60));
        Assert.True(nearest > 0.1f, $"It came as near as {nearest}");
    }

    [Fact]
    public void On_its_way_to_food_it_waits_until_its_friend_has_gone()
    {
        using var paddock = new Paddock("StegosaurusA");
        var game = paddock.Game;
        var (dino, rider) = (paddock.Dino, paddock.Rider);
        game.Do(() =>
        {
            dino.EnableTamedDinoAI();
            var (here, ahead) = (dino.Object.Position, dino.Object.Forward);
            var food = new SceneObject("Food") { Position = here + 16 * ahead }.Add<EatableFood>();
            food.eatFromPosition = new SceneObject("Side") { Position = here + 15 * ahead };
            dino.AI!.EatFrom(food);
            rider.joyPawn.MoveTo(food.PlaceFor(dino.AI)); // where it wants to stand
        });
        Assert.False(game.Player.RunUntil(() => Footprint.Of(dino.Object).DistanceTo(rider.Object.Position) < 0, 12));
        game.Do(() => rider.joyPawn.MoveTo(rider.Object.Position + 8 * dino.Object.Right));
        Assert.True(game.Player.RunUntil(() => dino.animator.GetBool("eating"), 15));
    }

    [Fact]
    public void A_led_dinosaur_comes_along_and_keeps_its_distance()
    {
        using var paddock = new Paddock("VelociraptorA");
        var game = paddock.Game;
        var rider = paddock.Rider;
        var dino = paddock.Dino;
        game.Do(() =>
        {
            dino.Object.Get<NavAgent>()!.Enabled = true;
            rider.joyPawn.MoveTo(new(0, 0, -50));
            rider.LeadDino(dino);
        });
        game.Run(10);
        Assert.Equal(dino, rider.followingDino);
        Assert.InRange(Vector3.Distance(rider.Object.Position, dino.Object.Position), 5, 9);

        game.Do(() => rider.ToggleLead(dino));
        Assert.Null(rider.followingDino);
        Assert.False(dino.AI!.Enabled);
    }

    [Fact]
    public void One_that_is_mounted_while_it_steps_aside_can_do_so_again()
    {
        using var paddock = new Paddock("VelociraptorA");
        var game = paddock.Game;
        var dino = paddock.Dino;
        for (int i = 0; i < 2; i++)
        {
            var place = dino.Object.Position;
            game.Do(() => dino.AI!.StartMovingToPoint(place + new Vector3(12, 0, 0)));
            game.Run(1);
            Assert.True(Vector3.Distance(place, dino.Object.Position) > 1);
            game.Do(() => paddock.Rider.MountInstant(dino));
            game.Run(1);
            game.Do(paddock.Rider.DismountInstant);
            game.Run(1);
        }
    }

    [Theory, InlineData(false), InlineData(true)]
    public void An_injured_dinosaur_lies_until_it_is_healed(bool onItsWayToPen)
    {
        using var paddock = new Paddock();
        var game = paddock.Game;
        var dino = paddock.Dino;
        game.Do(() =>
        {
            dino.dinoBlueprint!.CurrentHealth = dino.dinoBlueprint.Stats.TotalHealth * 0.1f;
            dino.EnableTamedDinoAI();
        });
        game.Run(3);
        Assert.Equal((DinoAIState.Injured, "Injured"), game.Do(() => (dino.AI!.aiState, dino.animator.State.Name)));

        game.Do(() =>
        {
            if (onItsWayToPen) dino.DisableDinoAI();
            dino.dinoBlueprint!.ResetHealth();
            if (onItsWayToPen) dino.EnableTamedDinoAI();
            else dino.AI!.SetHealed();
        });
        game.Run(2);
        Assert.Equal(DinoAIState.Patrolling, dino.AI!.aiState);
        Assert.NotEqual("Injured", game.Do(() => dino.animator.State.Name));
    }

    [Fact]
    public void The_whistle_brings_a_dinosaur_from_far_away()
    {
        using var paddock = new Paddock("VelociraptorA");
        var game = paddock.Game;
        var rider = paddock.Rider;
        var dino = paddock.Dino;
        game.Do(() => rider.MountInstant(dino));
        game.Run(1);
        game.Do(rider.DismountInstant);
        game.Run(1);

        game.Do(() => rider.joyPawn.MoveTo(new(0, 0, 29)));
        game.Frames(2);
        Assert.InRange(Vector3.Distance(rider.Object.Position, dino.Object.Position), 28, 30);
        game.Do(rider.Whistle);
        game.Run(6);
        Assert.Equal(dino, rider.followingDino);
        Assert.InRange(Vector3.Distance(rider.Object.Position, dino.Object.Position), 3, 9);
    }
}

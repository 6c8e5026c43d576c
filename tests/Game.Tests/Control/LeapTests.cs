namespace PexloGames.Tests;

/// <summary>Who sits on a dinosaur goes with it over a trunk, and off it when it falls.</summary>
public sealed class LeapTests : IDisposable
{
    readonly ServiceHost service = new();
    readonly GameHost game;
    readonly Rider rider;

    public LeapTests()
    {
        game = GameHost.InBase(service);
        rider = game.Do(() => Game.LocalRider!);
        var mount = game.Do(() => Keeping.Give("TriceratopsA"));
        game.Do(() => mount.SetIsSaddled(true));
        game.Run(1);
        game.Do(() => mount.Ride());
        game.Run(1);
    }

    public void Dispose()
    {
        game.Dispose();
        service.Dispose();
    }

    [Fact]
    public void A_tapped_trunk_is_leapt_over_to_its_other_side_and_back()
    {
        var trunk = game.Do(() => Objects.First<JumpObstacleInteractable>()!);
        game.Do(() => rider.joyPawn.MoveTo(trunk.Object.PointToWorld(new(1, 0, 9))));
        game.Run(0.5f);
        foreach (int side in new[] { -1, 1 })
        {
            game.Do(trunk.OnInteraction);
            game.Run(5);
            Assert.Equal(side, MathF.Sign(trunk.Object.PointFromWorld(rider.Object.Position).Z));
            Assert.False(rider.targetActionAI.HasTarget);
        }
        var from = rider.Object.Position;
        game.Player.Hold(Key.W, 1);
        Assert.InRange(Vector3.Distance(from, rider.Object.Position), 1, 20);
    }

    [Fact]
    public void Others_too_see_him_leap()
    {
        using var other = GameHost.InBase(service, "Bob");
        Together.Run(2, game, other);
        var copy = other.Do(static () => Objects.All<Dino>().Single(static dino => dino.IsCopy).animator);
        bool Leaps() => other.Do(() => copy.GetBool(Animator.Hash("jumping")));
        game.Do(() =>
        {
            var trunk = Objects.First<JumpObstacleInteractable>()!;
            rider.joyPawn.MoveTo(trunk.Object.PointToWorld(new(1, 0, 9)));
            trunk.OnInteraction();
        });
        Together.RunUntil(Leaps, game, other);
        Together.RunUntil(() => !Leaps(), game, other);
    }

    [Theory]
    [InlineData(Key.A), InlineData(Key.R), InlineData(Key.R, false)]
    public void Who_steers_or_wants_to_get_off_in_the_air_lands_on_the_other_side_all_the_same(Key key, bool hasSaddle = true)
    {
        if (!hasSaddle)
            game.Do(() =>
            {
                ((PlayerDino)rider.MountedDino!.dinoBlueprint!).SetIsSaddled(false);
                rider.BecomeDinoInstant(rider.MountedDino);
            });
        var trunk = game.Do(() => Objects.First<JumpObstacleInteractable>()!);
        game.Do(() => rider.joyPawn.MoveTo(trunk.Object.PointToWorld(new(1, 0, 9))));
        game.Run(0.5f);
        game.Do(trunk.OnInteraction);
        float ground = 0;
        Assert.True(game.Player.RunUntil(() =>
        {
            bool leaps = rider.targetActionAI.performingAction;
            if (!leaps) ground = rider.Object.Position.Y;
            return leaps && rider.Object.Position.Y > ground + 0.5f;
        }, 5));
        game.Player.Hold(key, 2);
        Assert.Equal((-1, true), (MathF.Sign(trunk.Object.PointFromWorld(rider.Object.Position).Z), rider.MountedDino is not null));
    }

    [Fact]
    public void Nobody_leaps_while_he_is_stunned_or_gets_off() => game.Do(() =>
    {
        var trunk = Objects.First<JumpObstacleInteractable>()!;
        rider.joyPawn.Stunned = true;
        trunk.OnInteraction();
        Assert.False(rider.targetActionAI.HasTarget);

        rider.joyPawn.Stunned = false;
        rider.Dismount();
        trunk.OnInteraction();
        Assert.False(rider.targetActionAI.HasTarget);
    });

    [Fact]
    public void The_rider_of_a_dying_mount_lands_beside_it_and_sits_again_when_it_rises()
    {
        var mount = rider.MountedDino!;
        var figure = rider.riderAnim.Object;
        game.Do(() => mount.battleEntity!.ApplyDamage(rider.battleEntity, 1e6f));
        game.Run(4);
        Assert.InRange(figure.Position.Y - mount.Object.Position.Y, -0.5f, 0.5f);
        Assert.InRange(Vector3.Distance(figure.Position, mount.Object.Position), 1, 5);

        game.Do(() => mount.battleEntity!.Revive(100));
        game.Run(0.1f);
        Assert.Equal(mount.saddleNode, figure.Parent);
    }
}

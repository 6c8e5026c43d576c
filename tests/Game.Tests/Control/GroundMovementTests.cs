namespace PexloGames.Tests;

public sealed class GroundMovementTests : IDisposable
{
    readonly PawnStage stage = new();

    JoyPawn Pawn => stage.Pawn;

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(-1, 0, -180)] // on the spot, as fast as it can
    [InlineData(-0.2f, 0, -90)] // a slight push still turns
    [InlineData(-0.2f, 0.5f, -36)]
    public void In_the_saddle_the_stick_turns_the_whole_player(float x, float y, float degreesPerSecond)
    {
        stage.Game.Do(() => Pawn.ChangeMoveMode(MoveMode.Tank));
        stage.Push(x, y, 0.5f);
        Assert.Equal(degreesPerSecond / 2, Numbers.AngleTo(0, stage.Heading), 0.1f);
    }

    [Theory]
    [InlineData(1, 5)]
    [InlineData(0.5f, 2.5f)]
    [InlineData(-1, -1)] // backwards at a fifth, and he does start
    public void In_the_saddle_he_drives_along_his_own_heading(float y, float speed)
    {
        stage.Game.Do(() =>
        {
            Pawn.Object.Rotation = Turn.Yaw(90);
            Pawn.ChangeMoveMode(MoveMode.Tank);
        });
        stage.Push(0, y, 4);
        Assert.Equal(speed, Pawn.vel.X, 0.01f);
        Assert.Equal(0, Pawn.vel.Z, 0.01f);
    }

    [Fact]
    public void On_foot_he_slows_down_to_a_standstill_and_keeps_his_heading()
    {
        stage.Push(1, 0, 2);
        Assert.Equal(5, Pawn.vel.X, 0.02f);
        Assert.Equal(90, Turn.Angles(Pawn.animator.Object.Rotation).Y, 0.5f);
        Assert.Equal(0, stage.Heading, 0.01f);

        stage.Push(0, 0, 2);
        Assert.Equal(Vector3.Zero, Pawn.vel);
        Assert.Equal(90, Turn.Angles(Pawn.animator.Object.Rotation).Y, 0.5f);
    }

    [Fact]
    public void Sneaking_and_spells_limit_his_speed()
    {
        stage.Game.Do(() => Pawn.JoyMovementStyle = MovementStyle.SNEAKING);
        stage.Push(0, 1, 3);
        Assert.Equal(Pawn.maxSneakSpeed, Pawn.vel.Length(), 0.01f);

        stage.Game.Do(() =>
        {
            Pawn.JoyMovementStyle = MovementStyle.RUNNING;
            Pawn.SpeedBuff = 0.66f;
        });
        stage.Push(0, 1, 3);
        Assert.Equal(3.3f, Pawn.vel.Length(), 0.01f);
    }

    [Fact]
    public void Who_may_not_move_stands_at_once()
    {
        stage.Push(0, 1, 1);
        stage.Game.Do(() => Pawn.CanMove = false);
        var place = Pawn.Object.Position;
        Assert.Equal(Vector3.Zero, Pawn.vel);

        stage.Push(0, 1, 1);
        Assert.Equal(place, Pawn.Object.Position);
    }

    [Fact]
    public void Locked_on_an_enemy_he_faces_him_and_steps_around_him()
    {
        stage.Game.Do(() =>
        {
            Pawn.ChangeMoveMode(MoveMode.Tank);
            Pawn.SetLockOnTarget(new SceneObject("Enemy") { LocalPosition = new(10, 0, 0) });
        });
        stage.Push(0, 0, 1);
        Assert.Equal(90, stage.Heading, 1);

        stage.Push(1, 0, 2);
        Assert.Equal(1, Pawn.vel.Length(), 0.05f);
        Assert.True(Pawn.vel.Z < -0.9f, "to his right");
    }

    [Theory]
    [InlineData(MoveMode.Tank, MoveMode.Tap, MoveMode.Directional)] // nobody is mounted
    [InlineData(MoveMode.Directional, MoveMode.Tap, MoveMode.Directional)]
    [InlineData(MoveMode.Tap, MoveMode.Tap, MoveMode.Directional)]
    [InlineData(MoveMode.Directional, MoveMode.Directional, MoveMode.Tap)]
    public void He_goes_back_to_how_he_moved_before(MoveMode before, MoveMode now, MoveMode next)
    {
        stage.Game.Do(() =>
        {
            Pawn.ChangeMoveMode(before);
            Pawn.ChangeMoveMode(now);
            Pawn.SwapToPreviousMoveMode();
        });
        Assert.Equal(next, Pawn.moveMode);
    }
}

/*
 * Drives a mounted player by turning the pawn's root object and moving it along its own forward
 * axis. GetVelocity first turns the root, by Steer or by Face, and only then derives the velocity
 * from it, so the movement already follows the new heading. The turn also feeds Animate. Between
 * OnStart and OnEnd it listens to the local rider, whose change of mount selects the move mode.
 */
namespace PexloGames;

/// <summary>
/// Movement of a mounted player: the joystick turns the dinosaur and drives it forward. Locked on to an enemy, the dinosaur moves
/// around it instead. The other joystick starts a flight.
/// </summary>
public sealed class JoypawnTankMovement(JoyPawn joyPawn) : AbstractJoypawnMovement
{
    const float backwardShare = 0.2f, leastForwardShare = 0.1f;

    readonly Balking balking = new(joyPawn);

    /// <summary>
    /// The rider subscribed to in OnStart, kept so that OnEnd unsubscribes from the same one even
    /// if Game.LocalRider has changed since.
    /// </summary>
    Rider? watched;

    public override void OnStart()
    {
        if (Game.LocalRider is { } rider)
        {
            joyPawn.Hear(rider.OnMountedDinoChanged, OnMountedDinoChanged);
            watched = rider;
        }
        joyPawn.FaceAsModel();
        joyPawn.TakeOverFromDino();
        joyPawn.WalkByAgent();
    }

    public override void OnEnd()
    {
        joyPawn.Unhear(watched.Alive()?.OnMountedDinoChanged, OnMountedDinoChanged);
        watched = null;
    }

    public void OnMountedDinoChanged() => joyPawn.moveMode = Game.CurrentMountedDino is null ? MoveMode.Directional : MoveMode.Tank;

    public override Vector3 GetVelocity()
    {
        var profile = joyPawn.MovementProfile;
        var root = joyPawn.Object;
        var stick = joyPawn.groundedInput?.InputDirection ?? default;
        // A stick.Y of 0 also takes the backward share. That matters only in Sidestep, because
        // driving multiplies by stick.Y again.
        float speed = profile.groundMoveSpeed * (stick.Y > 0 ? 1 : backwardShare) * joyPawn.SpeedBuff;
        float turn = 0, toTarget = 0;
        // Balking may steer only while the player does not. Its value replaces stick.X, so it
        // passes through Steer like real input, and it takes precedence over facing a target.
        if (!joyPawn.Strafing && stick.X == 0) stick.X = balking.Turn(stick.Y);
        if (!joyPawn.Strafing && stick.X != 0 && joyPawn.CanRotate) turn = Steer(stick);
        else if (joyPawn.CanRotate && joyPawn.lockOnTarget is { } target) toTarget = Face(target);

        var wanted = joyPawn.Strafing ? Sidestep(stick, speed) : root.Forward * (speed * stick.Y);
        var velocity = Vector3.Lerp(joyPawn.Momentum, wanted, Math.Clamp(profile.characterAcceleration * Time.Delta, 0, 1));
        Animate(turn, toTarget);

        joyPawn.TakeOffIfWanted();
        return velocity;
    }

    /// <summary>Returns the turn in degrees per second.</summary>
    float Steer(Vector3 stick)
    {
        var profile = joyPawn.MovementProfile;
        joyPawn.Model.LocalRotation = Quaternion.Identity;
        float rate = MathF.Abs(stick.X) * profile.tankRotationSpeed;
        // Turning almost on the spot has a least rate. With a minimum of 40 and a top rate of 100,
        // a stick.X of 0.1 turns at 40 instead of 10; from a stick.Y of 0.1 onwards it turns at
        // 10.
        if (MathF.Abs(stick.Y) < leastForwardShare) rate = Math.Clamp(rate, profile.minTankRotationSpeed, profile.tankRotationSpeed);
        rate = MathF.CopySign(rate, stick.X);
        joyPawn.Object.Rotation *= Turn.Yaw(rate * Time.Delta);
        return rate;
    }

    /// <summary>Turns to the enemy. Returns the remaining angle in degrees, positive if the enemy is on the right.</summary>
    float Face(SceneObject target)
    {
        var root = joyPawn.Object;
        var way = ((target.Position - root.Position) with { Y = 0 }).Normalised();
        float angle = Numbers.AngleAbout(root.Forward, way, root.Up);
        if (angle != 0) root.Rotation = Turn.Toward(root.Rotation, Turn.Look(way, root.Up), joyPawn.MovementProfile.tankRotationSpeed * Time.Delta);
        return angle >= 1 ? angle : 0;
    }

    Vector3 Sidestep(Vector3 stick, float speed)
    {
        var profile = joyPawn.MovementProfile;
        var wanted = new Vector3(stick.X, 0, stick.Y) * speed;
        // The limits apply in the pawn's own axes, so they must come before the rotation into the
        // world. The forward limit leaves out SpeedBuff, so a buff cannot raise it.
        wanted.X = Math.Clamp(wanted.X, -profile.maxStrafeSpeed, profile.maxStrafeSpeed);
        wanted.Z = Math.Clamp(wanted.Z, -profile.maxBackwardsSpeed, profile.groundMoveSpeed);
        return Vector3.Transform(wanted, joyPawn.Object.Rotation);
    }

    void Animate(float turn, float toTarget)
    {
        var animator = joyPawn.animator;
        // The last branch is left for a strafing pawn that turns to its target while the stick is
        // released. There SPEED keeps its last value.
        if (!joyPawn.Strafing || toTarget == 0 || joyPawn.groundedInput is { IsPressed: true })
        {
            float pace = 1, lean = turn / joyPawn.MovementProfile.tankRotationSpeed;
            if (joyPawn.Strafing)
            {
                // Uses animX from the previous frame: up to 4 the pace stays 1, and 6 gives 1.5 if
                // maxStrafeSpeed allows it.
                pace = Math.Clamp(MathF.Abs(joyPawn.animX) * 0.25f, 1, joyPawn.MovementProfile.maxStrafeSpeed);
                lean = Vector3.Transform(joyPawn.vel, Quaternion.Inverse(joyPawn.Object.Rotation)).X;
            }
            animator.SetFloat(AnimationManager.SPEED, pace);
            joyPawn.animX = Numbers.Lerp(joyPawn.animX, lean, Time.Delta * 4);
        }
        else joyPawn.animX = Numbers.Lerp(joyPawn.animX, -1, Time.Delta);
        animator.SetFloat(AnimationManager.VELX, joyPawn.animX);
    }
}

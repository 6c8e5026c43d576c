/*
 * Turns the joystick into a velocity for a player on foot. GetVelocity belongs in a per-frame
 * call, since it scales by Time.Delta and feeds a timer: it maps the stick to a world direction,
 * slows for sharp turns, blends from the pawn's momentum and turns the model after the result.
 * OnViewChanged only sets the flag by which Direction picks its axes.
 */
namespace PexloGames;

/// <summary>Movement on foot: the joystick moves the player relative to the camera, and only the model turns.</summary>
public sealed class JoypawnDirectionMovement(JoyPawn joyPawn) : AbstractJoypawnMovement
{
    /// <summary>The directions in the view of the base from above, whose camera never turns.</summary>
    public static readonly Vector3 topDownForward = new Vector3(1, 0, -1).Normalised(), topDownRight = new Vector3(-1, 0, -1).Normalised();

    const float leastStick = 0.1f, slowestWhileTurning = 0.05f, dustDegrees = 90;
    const float heldPace = 0.5f, patience = 0.6f, feelDistance = 1;

    readonly DeepWater deepWater = new(joyPawn);

    /// <summary>
    /// Seconds of pushing without getting on. Letting go of the stick or a single frame at normal
    /// pace sets it back to 0.
    /// </summary>
    float heldFor;

    public bool inTopDownView { get; private set; }

    public override void OnStart()
    {
        var model = joyPawn.Model;
        model.Rotation = Turn.Look(model.Forward with { Y = 0 });
        joyPawn.TakeOverFromDino();
        joyPawn.WalkByAgent();
    }

    public override Vector3 GetVelocity()
    {
        var profile = joyPawn.MovementProfile;
        var model = joyPawn.Model;
        var direction = Direction();
        FeelDepth(direction);
        float speed = profile.groundMoveSpeed * joyPawn.SpeedBuff;
        if (profile.scaleSpeedWhenRotating && direction != Vector3.Zero)
        {
            // The sharper the turn, the slower the walk: 90 degrees leaves half the speed, and 180
            // would leave none, so the floor of 0.05 keeps him moving.
            float angle = MathF.Abs(Numbers.AngleAbout(model.Forward, direction, model.Up));
            speed *= Math.Clamp(1 - angle / 180, slowestWhileTurning, 1);
            if (angle > dustDegrees) PaintedGround.Tint(ParticleManager.Instance?.SpawnParticle(ParticleEffects.TurnDust, model.Position, 0));
        }

        // Capping the share at 1 lets a long frame reach the wanted velocity without overshooting
        // it.
        var velocity = Vector3.Lerp(joyPawn.Momentum, direction * speed, Math.Clamp(profile.characterAcceleration * Time.Delta, 0, 1));
        var animator = joyPawn.animator;
        animator.SetFloatZeroClamped(AnimationManager.VELX,
            Numbers.Lerp(animator.GetFloat(AnimationManager.VELX), joyPawn.InModel(velocity).X, Time.Delta * 20));

        var way = velocity with { Y = 0 };
        // The model follows the blended velocity, not the stick. Near standstill it keeps its
        // heading, as so short a vector gives no steady direction.
        if (way.Length() > leastStick) model.Rotation = Turned(model.Forward, way.Normalised(), profile.directionalRotationSpeed * Time.Delta);
        joyPawn.TakeOffIfWanted(); // who looks from above rides in this way too
        return velocity;
    }

    public void OnViewChanged(ViewNames? previousView, ViewNames? newView) => inTopDownView = newView == ViewNames.Main;

    void FeelDepth(Vector3 direction)
    {
        bool isHeld = direction != default && (joyPawn.vel with { Y = 0 }).Length() < heldPace;
        heldFor = isHeld ? heldFor + Time.Delta : 0;
        if (heldFor >= patience && deepWater.Lies(direction * feelDistance)) deepWater.TellWhy();
    }

    /// <summary>The direction of the joystick in the world.</summary>
    Vector3 Direction()
    {
        var stick = joyPawn.groundedInput?.InputDirection ?? default;
        if (stick == default) return default;
        if (inTopDownView) return topDownRight * stick.X + topDownForward * stick.Y;
        // Horizontal, so that the speed does not depend on the camera's angle.
        var view = GameCamera.Instance.Object;
        return (view.Right with { Y = 0 }).Normalised() * stick.X + (view.Forward with { Y = 0 }).Normalised() * stick.Y;
    }

    /// <summary>
    /// The limit comes in radians and Turn.Toward takes degrees. Only the forward axis of the
    /// partly turned rotation is kept, and Look builds the new one from it.
    /// </summary>
    static Quaternion Turned(Vector3 from, Vector3 to, float mostRadians) =>
        Turn.Look(Vector3.Transform(Vector3.UnitZ, Turn.Toward(Turn.Look(from), Turn.Look(to), mostRadians * 180 / MathF.PI)));
}

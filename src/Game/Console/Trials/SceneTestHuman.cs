/*
 * Steers a NavAgent from the keyboard each frame and passes its velocity to the animator. W and S
 * keep setting a destination just ahead or behind, so he walks only while a key is held; A and D
 * turn the object through TurnTo. Nothing happens while he is off the mesh.
 */
namespace PexloGames;

/// <summary>A test character on the navigation mesh: W and S walk, A and D turn and step aside.</summary>
public sealed class SceneTestHuman : Component
{
    const float turnSpeed = 3;

    Animator animator = null!;
    NavAgent nav = null!;

    protected override void OnStarted()
    {
        animator = Object.GetBelow<Animator>()!;
        nav = Object.GetBelow<NavAgent>()!;
        // TurnTo rotates the object, so the agent must not.
        nav.turnsObject = false;
    }

    protected override void Tick()
    {
        if (!nav.IsOnMesh) return;

        bool ahead = Input.IsHeld(Key.W), back = Input.IsHeld(Key.S), left = Input.IsHeld(Key.A), right = Input.IsHeld(Key.D);
        var velocity = Object.DirectionFromWorld(nav.Velocity);
        // A held side key replaces the measured sideways speed with full speed; D wins over A.
        animator.SetFloat("velX", right ? nav.speed : left ? -nav.speed : velocity.X);
        animator.SetFloat("velY", velocity.Z);

        nav.IsStopped = !(ahead || back || left || right);
        if (nav.IsStopped)
        {
            nav.ResetPath();
            return;
        }
        if (ahead) nav.Destination = Object.Position + Object.Forward;
        if (back) nav.Destination = Object.Position - Object.Forward;
        if (left) TurnTo(-Object.Right);
        if (right) TurnTo(Object.Right);
    }

    /// <summary>
    /// At 0.02 s a frame covers 3 * 0.02 = 0.06 of the turn; the cap matters for frames longer than
    /// a third of a second.
    /// </summary>
    void TurnTo(Vector3 direction) => Object.Rotation = Quaternion.Lerp(Object.Rotation, Turn.Look(direction), MathF.Min(1, turnSpeed * Time.Delta));
}

namespace PexloGames;

/// <summary>Lets an animal walk on the spot at a chosen speed. Shift doubles it, Alt halves it.</summary>
public sealed class SimpleDinoController : Component
{
    const float walkSpeed = 0.5f, runFactor = 2, creepFactor = 0.5f;

    public float rotateSpeed = 45, damping = 1;
    public Animator animator = null!;
    public string speedParameter = "Speed";

    protected override void Tick()
    {
        float speed = Input.Axis("Vertical") * walkSpeed;
        if (Input.IsHeld(Key.Shift)) speed *= runFactor;
        if (Input.IsHeld(Key.Alt)) speed *= creepFactor;
        animator.SetFloat(Animator.Hash(speedParameter), speed, damping, Time.Delta);
        Object.Rotation = Turn.Yaw(Input.Axis("Horizontal") * rotateSpeed * Time.Delta) * Object.Rotation;
    }
}

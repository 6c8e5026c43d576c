namespace PexloGames;

/// <summary>A test player: the keys walk and the mouse turns.</summary>
public sealed class SimplePlayer : Component
{
    public float moveSpeed = 1, rotateSpeed = 1;
    public CharacterController controller = null!;

    protected override void Tick()
    {
        Object.LocalRotation *= Turn.Yaw(Input.Axis("Mouse X") * rotateSpeed);
        controller.SimpleMove(Object.Forward * (moveSpeed * Input.Axis("Vertical")));
    }
}

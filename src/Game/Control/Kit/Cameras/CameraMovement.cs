namespace PexloGames;

/// <summary>A free camera that is moved with keys and turned with the mouse.</summary>
public sealed class CameraMovement : Component
{
    public float moveSpeed = 10;
    public float rotateSpeed = 5;

    /// <summary>In degrees.</summary>
    public Vector3 rotation;

    protected override void Tick()
    {
        var way = new Vector3(Input.Axis("Horizontal"), 0, Input.Axis("Vertical")) * moveSpeed * Time.Delta;
        Object.Position += Vector3.Transform(way, Object.Rotation);
        rotation.X = Math.Clamp(rotation.X - Input.Axis("Mouse Y") * rotateSpeed, -90, 90);
        rotation.Y += Input.Axis("Mouse X") * rotateSpeed;
        Object.Rotation = Turn.By(rotation);
    }
}

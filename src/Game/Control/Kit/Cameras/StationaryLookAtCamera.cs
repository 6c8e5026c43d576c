/*
 * Turns towards a target and glides to a resting position, which is either fixed or carried along
 * by the target. In each frame Follow moves the camera towards that position, and Drag then shifts
 * it within limits around the same position. The two share posWithoutDrag and the dragging flag.
 * The other public methods only change the target, offsets and switches that Follow reads, or jump
 * there at once.
 */
namespace PexloGames;

/// <summary>A camera that stays in its place and looks at a target. The player can move it a little by dragging.</summary>
public sealed class StationaryLookAtCamera : Component
{
    public SceneObject? target;
    public bool canMove;
    public bool canLookAt = true;
    public bool canDrag = true;

    /// <summary>The viewing point relative to the target.</summary>
    public Vector3 lookatOffset;

    /// <summary>The camera's position relative to the target.</summary>
    public Vector3 cameraOffset;

    /// <summary>The speed of turning and moving, per second.</summary>
    public float lerpSpeed = 1;

    /// <summary>Pixels for the full movement.</summary>
    public float maxXDragDisPixels = 200, maxYDragDisPixels = 200;

    /// <summary>The full movement: sideways along x and z, and up along y.</summary>
    public float maxXDis, maxYDis, maxZDis;

    bool dragging;
    /// <summary>
    /// The resting position. A drag is measured from here and not from the current position, so its
    /// shifts do not add up.
    /// </summary>
    Vector3 posWithoutDrag;
    Vector2 startTouchPos;

    /// <summary>
    /// Reads as null once the target is gone, which lets Tick and Snap skip their work.
    /// </summary>
    public SceneObject? Target { get => target.Alive(); set => target = value; }
    public bool CanMove { get => canMove; set => canMove = value; }

    /// <summary>
    /// Reads the field unchecked, so a target must be set before this is used. The offset is added
    /// along the world's axes and does not turn with the target.
    /// </summary>
    Vector3 LookPoint => target!.Position + lookatOffset;

    public void LookAtTarget(SceneObject target, Vector3 lookAtOffset, Vector3 cameraOffset, bool moveWithTarget, bool snap)
    {
        (canMove, this.target, this.cameraOffset) = (moveWithTarget, target, cameraOffset);
        // The offset is turned into world axes once, at this moment. If the target turns later,
        // the viewing point keeps its direction from it.
        lookatOffset = Vector3.TransformNormal(lookAtOffset, target.ToWorld);
        posWithoutDrag = target.PointToWorld(cameraOffset);
        // A camera that moves with its target does not jump here; Follow brings it there
        // gradually.
        if (!moveWithTarget && snap) Object.Position = target.Position + Vector3.Transform(cameraOffset, target.Rotation);
    }

    public void ChangeLookAtTarget(SceneObject target, StationaryCamOffsets offsets, bool snap)
    {
        // The offsets come first, because a snap in the next call already looks at the new viewing
        // point.
        ChangeOffsets(offsets);
        ChangeLookAtTarget(target, snap);
    }

    public void ChangeLookAtTarget(SceneObject target, bool snap)
    {
        Enabled = true;
        this.target = target;
        // Only the rotation jumps; the position stays as it is.
        if (snap) Object.LookAt(LookPoint);
    }

    public void ChangeOffsets(StationaryCamOffsets offsets) => (lookatOffset, cameraOffset) = (offsets.lookAtOffset, offsets.positionOffset);

    /// <summary>Moves there without a transition.</summary>
    [ByName]
    public void Snap()
    {
        if (Target is not { } seen) return;
        Object.LookAt(LookPoint);
        posWithoutDrag = Object.Position = seen.Position + (Matrix4x4.Invert(seen.ToWorld, out var fromWorld) ? Vector3.TransformNormal(cameraOffset, fromWorld) : cameraOffset);
    }

    [ByName] public void ToggleMovement(bool on) => canMove = on;
    [ByName] public void ToggleLookAt(bool on) => canLookAt = on;

    /// <summary>
    /// Until a target supplies another resting position, the camera rests where it was placed.
    /// </summary>
    protected override void OnCreated() => posWithoutDrag = Object.Position;

    protected override void Tick()
    {
        // The share of the remaining way for this frame: speed 1 and 0.02 seconds give 0.02. The
        // limit of 1 stops a long frame from overshooting.
        if (Target is { } seen) Follow(seen, Math.Clamp(lerpSpeed * Time.Delta, 0, 1));
        if (canDrag && Input.Touches.Count > 0) Drag(Input.Touches[0]);
    }

    void Follow(SceneObject seen, float share)
    {
        if (canLookAt) Object.Rotation = Quaternion.Lerp(Object.Rotation, Turn.Look(LookPoint - Object.Position), share);
        if (canMove) posWithoutDrag = seen.Position + Vector3.Transform(cameraOffset, seen.Rotation);
        // During a drag a fixed camera is not pulled back, or it would work against the finger.
        // One that moves with its target keeps following even then.
        if (canMove || !dragging) Object.Position = Vector3.Lerp(Object.Position, posWithoutDrag, share);
    }

    void Drag(Touch finger)
    {
        if (finger.Phase == TouchPhase.Began)
        {
            (startTouchPos, dragging) = (finger.Position, true);
            return;
        }
        // Any phase other than Began and Moved ends the drag, and Follow then takes a fixed camera
        // back to its resting position.
        if (finger.Phase != TouchPhase.Moved)
        {
            dragging = false;
            return;
        }
        // Start minus current position, so the camera moves against the finger, as if the player
        // pulled the scene along.
        var way = startTouchPos - finger.Position;
        // With 200 pixels for the full movement, a drag of 100 gives 0.5 and one of 300 is limited
        // to 1.
        float x = Math.Clamp(way.X / maxXDragDisPixels, -1, 1), y = Math.Clamp(way.Y / maxYDragDisPixels, -1, 1);
        Object.Position = Vector3.Lerp(Object.Position, posWithoutDrag + new Vector3(maxXDis * x, maxYDis * y, maxZDis * x), Time.Delta);
    }
}

namespace Engine;

/// <summary>Shows what the child camera sees that belongs to the state of a character, through a lens of its own.</summary>
public sealed class StateDrivenCamera : VirtualCamera, IParentCamera
{
    public Animator? animatedTarget;

    /// <summary>A state's name and the camera for it. In all other states the first child is used.</summary>
    public Dictionary<string, VirtualCamera> cameraOfState = [];

    /// <summary>Seconds from one child to another.</summary>
    public float blendSeconds = 0.5f;

    readonly CameraPassage passage = new();
    VirtualCamera? liveChild;
    CameraPose pose;

    public VirtualCamera? LiveChild => liveChild.Alive();

    internal override CameraPose Pose => pose;

    internal override void Place(float delta, bool isNew)
    {
        var wanted = ForState();
        if (wanted != LiveChild || isNew) passage.Begin(isNew ? 0 : blendSeconds);
        liveChild = wanted;
        pose = passage.Show((wanted?.Update(delta) ?? base.Pose) with { Lens = base.Pose.Lens }, delta);
        (Object.Position, Object.Rotation) = (pose.Position, pose.Rotation);
    }

    VirtualCamera? ForState()
    {
        if (animatedTarget.Alive() is { } character && cameraOfState.TryGetValue(character.NextState?.Name ?? character.State.Name ?? "", out var camera)
            && camera.Alive() is { IsActive: true } found) return found;

        for (int i = 0; i < Object.Children.Count; i++)
            if (Object.Children[i].Get<VirtualCamera>() is { IsActive: true } first) return first;
        return null;
    }
}

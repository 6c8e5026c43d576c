namespace PexloGames;

/// <summary>Turns a flat object towards the camera and keeps it upright.</summary>
public sealed class ObjectFacingCamera : Component, IWorldFollower
{
    public Camera? m_Camera;
    public SceneObject objectToFaceToCamera = null!;

    public void OnCameraTransformChanged()
    {
        if (m_Camera.Alive() is { } eye) objectToFaceToCamera.Rotation = eye.Object.Rotation;
    }

    void IWorldFollower.FollowWorld() => OnCameraTransformChanged();

    protected override void OnCreated() => m_Camera = m_Camera.Alive() ?? Camera.Main;
}

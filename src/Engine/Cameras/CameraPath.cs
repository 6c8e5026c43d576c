namespace Engine;

/// <summary>Marks the way of a camera in a scene. Nothing moves along it.</summary>
public sealed class CameraPath : Component;

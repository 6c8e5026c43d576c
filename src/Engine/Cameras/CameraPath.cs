namespace Engine;

/// <summary>Marks the path of a camera in a scene. Nothing moves along it by itself.</summary>
public sealed class CameraPath : Component;

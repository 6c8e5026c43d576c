namespace PexloGames;

/// <summary>Position and rotation of a camera relative to another object.</summary>
[ContentRecord]
public sealed record CameraOffset(Vector3 position, Quaternion rotation);

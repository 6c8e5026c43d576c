namespace PexloGames;

/// <summary>A place and a direction for a camera, seen from something else.</summary>
[ContentRecord]
public sealed record CameraOffset(Vector3 position, Quaternion rotation);

namespace PexloGames;

/// <summary>Keeps its first direction while the head that it belongs to moves.</summary>
public sealed class KeepsAim : Component
{
    Quaternion aim;

    protected override void OnStarted() => aim = Object.Rotation;
    protected override void LateTick() => Object.Rotation = aim;
}

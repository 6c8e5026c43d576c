namespace PexloGames;

/// <summary>Goes on pointing where it pointed at first, however the head that it hangs on is thrown about.</summary>
public sealed class KeepsAim : Component
{
    Quaternion aim;

    protected override void OnStarted() => aim = Object.Rotation;
    protected override void LateTick() => Object.Rotation = aim;
}

using System.Numerics;

namespace Engine;

/// <summary>
/// Passes from one camera to another: what is seen sets out from where it was and comes to rest on the new camera, also when that
/// moves, or when a third one takes over on the way.
/// </summary>
sealed class CameraPassage
{
    CameraPose shown;
    Vector3 behind;
    Quaternion turnedBehind = Quaternion.Identity;
    Vector4 lensBehind;
    float passed, seconds;
    bool begins, hasShown;

    public bool IsOnTheWay => seconds > 0 && passed < seconds;

    /// <summary>To be called before the first pose of the new camera. 0 seconds cut.</summary>
    public void Begin(float over)
    {
        (begins, seconds, passed) = (hasShown && over > 0, hasShown ? over : 0, 0);
    }

    public CameraPose Show(CameraPose wanted, float delta)
    {
        if (begins)
        {
            begins = false;
            behind = shown.Position - wanted.Position;
            turnedBehind = shown.Rotation * Quaternion.Inverse(wanted.Rotation);
            if (turnedBehind.W < 0) turnedBehind = -turnedBehind;
            lensBehind = shown.Lens - wanted.Lens;
        }
        passed += delta;
        float left = IsOnTheWay ? 1 - passed / seconds : 0;
        left = left * left * (3 - 2 * left);
        shown = new(wanted.Position + behind * left, Quaternion.Slerp(Quaternion.Identity, turnedBehind, left) * wanted.Rotation, wanted.Lens + lensBehind * left);
        hasShown = true;
        return shown;
    }
}

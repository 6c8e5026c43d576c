/*
 * Hides the wheel by zero scale, which leaves its active state alone.
 */
namespace PexloGames;

public partial class UIContextWheelSerializable
{
    public virtual void SetContextWheelInvisible(bool isInvisible) => Object.LocalScale = isInvisible ? Vector3.Zero : selfOriginalScale;
}

/*
 * Points from this object to the sound's maker, zero without one.
 */
namespace PexloGames;

public partial class ThreatenedBySound
{
    public Vector3 GetVectorToSound() => TargetSoundMaker.Alive() is { } maker ? maker.Object.Position - Object.Position : Vector3.Zero;
}

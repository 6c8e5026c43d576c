/*
 * Lets a mask be used as an int, by its Bits.
 */
namespace Engine;

public partial record struct AreaMask
{
    public static implicit operator int(AreaMask mask) => mask.Bits;
}

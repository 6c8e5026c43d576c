/*
 * Lets a mask be used as an int, by its Bits.
 */
namespace Engine;

public partial record struct LayerMask
{
    public static implicit operator int(LayerMask mask) => mask.Bits;
}

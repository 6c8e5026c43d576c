/*
 * Tells from the current input state whether the pointer has ended.
 */
namespace Engine;

public static partial class Input
{
    public static bool PointerWentUp => state.Value.PointerEnded;
}

/*
 * Destroys each kept object, then empties the collection so that no destroyed entries remain.
 */
namespace PexloGames;

public static partial class KeepOverLoadsManager
{
    public static void DestroyAll()
    {
        foreach (var thing in kept.Value) Objects.DestroyNow(thing);
        kept.Value.Clear();
    }
}

/*
 * Gives subclasses a hook, PreCast, that does nothing unless overridden.
 */
namespace PexloGames;

public partial class AbilityEffectBehaviour
{
    public virtual void PreCast() { }
}

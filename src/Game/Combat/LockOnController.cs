/*
 * Offers one controller per game through Instance, and lets callers release its target by naming
 * the object.
 */
namespace PexloGames;

/// <summary>Locks the camera on a target that was tapped.</summary>
[Unfinished("taps do not lock")]
public sealed class LockOnController : Component
{
    static readonly PerGame<LockOnController?> instance = new(() => null);

    public static LockOnController? Instance => instance.Value.Alive();

    public SceneObject? Target { get => field.Alive(); private set; }

    public void LockOffIfMatchesTarget(SceneObject transform)
    {
        // Any other object leaves the lock untouched, so callers need not check what is locked.
        if (Target == transform) Target = null;
    }

    /// <summary>
    /// The first controller stays the instance while it lives; a later one takes its place only if
    /// it is created after that.
    /// </summary>
    protected override void OnCreated() => instance.Value = instance.Value.Alive() ?? this;
}

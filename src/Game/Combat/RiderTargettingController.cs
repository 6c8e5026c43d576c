namespace PexloGames;

/// <summary>Keeps choosing the one thing near the rider that the main button acts on.</summary>
[Unfinished("nothing is ever chosen")]
public sealed class RiderTargettingController : Component
{
    public event Action<SceneObject?>? OnTargetChanged { add { } remove { } }

    /// <summary>The rider's own.</summary>
    public TargetFinder? targetFinder { get => field.Alive(); private set; }

    /// <summary>That of the mounted dinosaur, or the rider's own.</summary>
    public TargetFinder? currentTargetFinder { get => field.Alive(); private set; }

    public void OnDinoMounted()
    {
        if (Object.Get<Rider>()?.MountedDino is not { } dino) return;

        currentTargetFinder = dino.Object.Get<TargetFinder>() ?? dino.Object.Add<TargetFinder>();
        if (targetFinder is { } own) currentTargetFinder.Initialize(own);
    }

    public void SetRiderAsTargetter() => currentTargetFinder = targetFinder;

    protected override void OnCreated() => targetFinder = currentTargetFinder = Object.GetBelow<TargetFinder>();
}

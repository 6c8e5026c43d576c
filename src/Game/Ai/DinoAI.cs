namespace PexloGames;

/// <summary>Decides what a dinosaur without a rider does.</summary>
[Unfinished("it only stands")]
public sealed class DinoAI : Component
{
    public float chaseDistanceSqrd = 900;

    public float WanderRadius { get; set; }
    public IDinoHome? DinoHome { get; set; }

    public NavAgent? navMeshAgent => Object.Get<NavAgent>();
    public RotateOnIncline? rotateOnIncline => Object.Get<RotateOnIncline>();
    public SceneObject? threatOverlay { get => field.Alive(); set; }

    public void DisableDinoAI() => Enabled = false;
    public void StartWildDinoBehaviour() { }
    public void StartTamedDinoBehaviour() { }
    public void StartFollowingPlayer(SceneObject playerTransform, bool oneTimeFollow) { }
}

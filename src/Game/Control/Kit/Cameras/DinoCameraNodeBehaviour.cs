/*
 * Places its object before a target, using the values in active. SetTarget copies a random preset
 * into them at once, while the Cycle routine lets them glide to another preset from time to time.
 * Tick turns them into a position and a rotation in each frame, so a glide shows without further
 * calls. Without a target the object stays where it is.
 */
namespace PexloGames;

/// <summary>A camera that shows a dinosaur while it is fed or healed, and moves slowly between several positions.</summary>
public sealed class DinoCameraNodeBehaviour : Component
{
    public enum UseCases { Feed, Heal, Other }

    [ContentRecord]
    public sealed class Preset
    {
        /// <summary>Relative to the place of the node.</summary>
        public Vector3 LocalOffset;

        /// <summary>Moves the camera sideways, up and forward after it was turned to its target.</summary>
        public Vector3 PanOffset;
        public float Distance;
    }

    static readonly FromTo secondsOfPassage = new(10, 15);

    public UseCases useCase = UseCases.Other;
    public List<Preset> Presets = [];
    public bool DoCyclePresets = true;

    /// <summary>
    /// A separate copy, so that gliding never alters the presets in the list.
    /// </summary>
    readonly Preset active = new();
    Vector3 localOrigin;
    /// <summary>
    /// Keeps Cycle from starting a second passage on the same values.
    /// </summary>
    bool isPassing;

    public UseCases UseCase => useCase;
    public SceneObject? Target { get => field.Alive(); set; }

    [ByName]
    public void SetTarget(SceneObject target)
    {
        Target = target;
        SetToRandomPreset(isImmediate: true);
    }

    public void SetToRandomPreset(bool isImmediate)
    {
        if (Presets.Count == 0) return;

        var next = Presets[Chance.Range(0, Presets.Count)];
        if (isImmediate)
        {
            (active.Distance, active.PanOffset, active.LocalOffset) = (next.Distance, next.PanOffset, next.LocalOffset);
            return;
        }
        float seconds = Chance.Range(secondsOfPassage.From, secondsOfPassage.To);
        isPassing = true;
        Tweens.Sequence()
            .Insert(0, Tweens.To(() => active.Distance, value => active.Distance = value, next.Distance, seconds, this).With(Ease.InOutQuint))
            .Insert(0, Tweens.To(() => active.PanOffset, value => active.PanOffset = value, next.PanOffset, seconds, this).With(Ease.InOutQuint))
            .Insert(0, Tweens.To(() => active.LocalOffset, value => active.LocalOffset = value, next.LocalOffset, seconds, this).With(Ease.InOutQuint))
            .OnComplete(() => isPassing = false).OnKill(() => isPassing = false);
    }

    /// <summary>
    /// Must be kept before the first Tick, which overwrites the local position.
    /// </summary>
    protected override void OnCreated() => localOrigin = Object.LocalPosition;
    protected override void OnEnabled() => Start(Cycle());
    protected override void OnDisabled() => StopAll();

    protected override void Tick()
    {
        if (Target is not { } target) return;

        // Starting from the origin in each frame keeps the moves below from adding up.
        Object.LocalPosition = localOrigin + active.LocalOffset;
        var aim = (target.Position - Object.Position).Normalised();
        // The offset sets only the direction, Distance the range: seen from (0, 0, -8), a target
        // at zero with Distance 3 puts the camera at (0, 0, -3).
        Object.Position = target.Position - aim * active.Distance;
        Object.Forward = aim;
        Object.Position += Vector3.Transform(active.PanOffset, Object.Rotation);
    }

    IEnumerator<Wait> Cycle()
    {
        while (true)
        {
            yield return Wait.Seconds(Chance.Range(secondsOfPassage.From, secondsOfPassage.To));
            // A wait can end before the passage does, such as 10 seconds into one of 15. That turn
            // is skipped, and another wait follows.
            if (DoCyclePresets && !isPassing) SetToRandomPreset(isImmediate: false);
        }
    }
}

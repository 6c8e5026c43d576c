namespace PexloGames;

/// <summary>A heap of food for one dinosaur at a time.</summary>
public sealed class EatableFood : Component
{
    const float DINO_IN_WAY_RADIUS = 2;

    static readonly LayerMask mask = LayerMask.Of(nameof(Layers.Horse));

    /// <summary>Marks the side from which a dinosaur eats.</summary>
    public SceneObject eatFromPosition = null!;

    readonly Collider[] inTheWay = new Collider[1];

    public DinoAI? currentEater { get => field.Alive(); set; }

    /// <summary>The place where this dinosaur has to stand so that its snout reaches the food.</summary>
    public Vector3 PlaceFor(DinoAI eater)
    {
        var (food, aside) = (Object.Position, eatFromPosition.Position - Object.Position);
        return food + aside.Normalised() * MathF.Max(aside.Length(), Footprint.Of(eater.Object).Snout);
    }

    public bool DinoIsInTheWay() => Physics.OverlapSphere(eatFromPosition.Position, DINO_IN_WAY_RADIUS, inTheWay, mask) > 0;
}

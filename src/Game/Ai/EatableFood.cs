namespace PexloGames;

/// <summary>A heap of food. One dinosaur at a time eats from it.</summary>
public sealed class EatableFood : Component
{
    const float DINO_IN_WAY_RADIUS = 2;

    static readonly LayerMask mask = LayerMask.Of(nameof(Layers.Horse));

    /// <summary>Where an eater stands.</summary>
    public SceneObject eatFromPosition = null!;

    readonly Collider[] inTheWay = new Collider[1];

    public DinoAI? currentEater { get => field.Alive(); set; }

    /// <summary>Where it has to stand so that its snout reaches the food.</summary>
    public Vector3 PlaceFor(DinoAI eater)
    {
        var (food, aside) = (Object.Position, eatFromPosition.Position - Object.Position);
        return food + aside.Normalised() * MathF.Max(aside.Length(), Footprint.Of(eater.Object).Snout);
    }

    public bool DinoIsInTheWay() => Physics.OverlapSphere(eatFromPosition.Position, DINO_IN_WAY_RADIUS, inTheWay, mask) > 0;
}

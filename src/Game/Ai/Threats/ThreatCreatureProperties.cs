namespace PexloGames;

/// <summary>How dangerous a creature is to others, and how it reacts to them.</summary>
public sealed class ThreatCreatureProperties : Component
{
    /// <summary>Squared distance at which it attacks or flees.</summary>
    public float reactSqrDistance;
    public CreatureDiet creaturDiet;

    /// <summary>A higher number is a larger creature.</summary>
    public int sizeClass;

    /// <summary>True if a plant-eater attacks like a meat-eater.</summary>
    public bool ForceAggression;
    public int Evolution;

    /// <summary>True if it ignores everybody and only strikes back.</summary>
    public bool isMeek;

    /// <summary>True if it belongs to a quest.</summary>
    public bool questCreature;

    public float ReactDistanceSqrd => reactSqrDistance;
}

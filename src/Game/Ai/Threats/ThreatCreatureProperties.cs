namespace PexloGames;

/// <summary>How dangerous a creature looks to others, and how brave it is itself.</summary>
public sealed class ThreatCreatureProperties : Component
{
    /// <summary>Who comes nearer than this must not wonder. Squared.</summary>
    public float reactSqrDistance;
    public CreatureDiet creaturDiet;

    /// <summary>A larger number is a bigger creature.</summary>
    public int sizeClass;

    /// <summary>Lets a plant-eater attack as hunters do.</summary>
    public bool ForceAggression;
    public int Evolution;

    /// <summary>It minds nobody, and only strikes back.</summary>
    public bool isMeek;

    /// <summary>It has a part in a quest.</summary>
    public bool questCreature;

    public float ReactDistanceSqrd => reactSqrDistance;
}

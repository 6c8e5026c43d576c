namespace PexloGames;

/// <summary>How dangerous a creature looks to others, and how brave it is itself.</summary>
[Unfinished("nobody is afraid")]
public sealed class ThreatCreatureProperties : Component
{
    public int Evolution;

    /// <summary>It has a part in a quest.</summary>
    public bool questCreature;
    public bool ForceAggression;
}

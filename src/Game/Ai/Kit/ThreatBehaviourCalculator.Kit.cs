namespace PexloGames;

public static partial class ThreatBehaviourCalculator
{
    /// <summary>True for plant-eaters in their first evolution.</summary>
    public static bool HasPassiveBehaviour(Species species, int evolutionLevel) => species < Species.Velociraptor && evolutionLevel < 2;
}

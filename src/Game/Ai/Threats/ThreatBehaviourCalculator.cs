/*
 * Turns the properties of two creatures into one ThreatReaction and keeps no state.
 * CalculateThreatReaction sorts out meek detectors, compares size classes and passes the result to
 * the rule for the detector's diet. Both rules test the detector's own flags first, so these
 * outrank size and the other's diet.
 */
namespace PexloGames;

/// <summary>Decides how a creature reacts to another one, depending on size and diet.</summary>
public static partial class ThreatBehaviourCalculator
{
    /// <summary>The size of the creature that decides, compared with the other.</summary>
    public enum SizeDifference { None, Smaller, Bigger }

    public static ThreatReaction CalculateThreatReaction(ThreatCreatureProperties detectingCreature, ThreatCreatureProperties detectedCreature)
    {
        // The diet methods do not check isMeek, so calling them directly skips this exemption.
        if (detectingCreature.isMeek) return ThreatReaction.None;

        var size = CalculateSizeDifference(detectingCreature, detectedCreature);
        return detectingCreature.creaturDiet == CreatureDiet.Carnivore
            ? CalculateCarnivoreReaction(detectingCreature, detectedCreature, size)
            : CalculateHerbivoreReaction(detectingCreature, detectedCreature, size);
    }

    /// <summary>
    /// Seen from the detector: class 2 against 5 gives Smaller, and swapped arguments give Bigger.
    /// </summary>
    public static SizeDifference CalculateSizeDifference(ThreatCreatureProperties detectingCreature, ThreatCreatureProperties detectedCreature) =>
        detectingCreature.sizeClass.CompareTo(detectedCreature.sizeClass) switch
        {
            < 0 => SizeDifference.Smaller,
            0 => SizeDifference.None,
            _ => SizeDifference.Bigger
        };

    public static ThreatReaction CalculateHerbivoreReaction(ThreatCreatureProperties detectingCreature, ThreatCreatureProperties detectedCreature,
        SizeDifference detectorsSize)
    {
        if (detectingCreature.questCreature) return ThreatReaction.MonitorAttack;
        if (detectingCreature.ForceAggression || detectingCreature.Evolution != 1) return ThreatReaction.Attack;
        // Tested after aggression, so a forced plant-eater attacks other plant-eaters too.
        if (detectedCreature.creaturDiet == CreatureDiet.Herbivore) return ThreatReaction.None;
        return detectorsSize == SizeDifference.Smaller ? ThreatReaction.Flee : ThreatReaction.MonitorAttack;
    }

    public static ThreatReaction CalculateCarnivoreReaction(ThreatCreatureProperties detectingCreature, ThreatCreatureProperties detectedCreature,
        SizeDifference detectorsSize)
    {
        // Equal size is enough to attack: 3 against 3 gives None, which is not Smaller.
        if (detectingCreature.questCreature || detectingCreature.Evolution != 1 || detectorsSize != SizeDifference.Smaller) return ThreatReaction.Attack;
        return detectedCreature.creaturDiet == CreatureDiet.Carnivore ? ThreatReaction.Flee : ThreatReaction.MonitorAttack;
    }
}

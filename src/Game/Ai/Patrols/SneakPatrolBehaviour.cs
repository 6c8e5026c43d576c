/*
 * Walks one route of a SneakSection, chosen by index, and reports sightings to that section
 * together with the dinosaur. A sighting sends the player back only while the section exists and
 * is sneaking.
 */
namespace PexloGames;

/// <summary>The patrol route of a dinosaur on a sneak mission.</summary>
public sealed class SneakPatrolBehaviour : CustomPatrolBehaviour
{
    readonly Dino dino;

    public SneakPatrolBehaviour(SneakSection sneakSection, Dino dino, int patrolPointsIndex, bool remainIdleTillStart)
    {
        (this.sneakSection, this.dino) = (sneakSection, dino);
        // The route needs at least one point, because Walk reads the first.
        Walk(sneakSection.dinoPatrolPointsList[patrolPointsIndex].customControlPointList);
        SetRemainIdle(remainIdleTillStart);
    }

    public SneakSection? sneakSection { get => field.Alive(); }

    public override bool SendsBack => sneakSection is { CurrentlySneaking: true };

    public override void PlayerSpotted() => sneakSection?.SneakFailed(dino);
}

/*
 * Adds respawning and the send-back penalty to the section of a quest dinosaur. Each newly made
 * dinosaur passes through Prepare, which remembers its blueprint and, if sightings send the player
 * back, gives it a StrictPatrol. That patrol reports a sighting to PlayerSpotted, which starts the
 * sequence with MovePlayerBackToStartPosition as its callback.
 */
namespace PexloGames;

public partial class CustomPatrolSection
{
    public bool makeDinoAggressive;

    /// <summary>True if a player who was seen is put back to the start position.</summary>
    public bool movePlayerBackToStartWhenSpotted;
    public SceneObject? startPosition;

    /// <summary>
    /// Set from the sighting until the callback, so that further sightings meanwhile cannot start a
    /// second sequence.
    /// </summary>
    bool alreadySpotted;
    /// <summary>
    /// Blueprint of the last dinosaur made here. While it is null, the respawn below does nothing.
    /// </summary>
    DinoBlueprint? known;

    public Dino SpawnDino(CharacterData dinoBreed, int evolutionLevel, float dinoStrength) =>
        SpawnDinoForSection(dinoBreed, evolutionLevel, StrengthCalculator.CalculateLevelFromStrength(dinoStrength, dinoBreed.strengthIndex));

    /// <summary>Creates the dinosaur again unless it is alive.</summary>
    public void SpawnDinoForSection()
    {
        if (known is { } same) SpawnDinoForSection(same.characterData, same.CurrentEvolutionLevel, same.Level);
    }

    partial void Prepare(Dino dino)
    {
        known = dino.dinoBlueprint;
        if (makeDinoAggressive) dino.animator.SetBool(AnimationManager.IN_COMBAT, true);
        // Takes the place of the ordinary patrol that SpawnDinoForSection started just before.
        if (movePlayerBackToStartWhenSpotted) dino.AI!.StartCustomPatrol(new StrictPatrol(this));
    }

    public void PlayerSpotted()
    {
        if (alreadySpotted || !movePlayerBackToStartWhenSpotted || currentDino is not { } dino || Game.LocalRider is not { } rider) return;

        alreadySpotted = true;
        Debug.Log("Sneaking failed, resetting player after cutscene");
        Start(SpottedSequence.Play(dino, rider, MovePlayerBackToStartPosition));
    }

    void MovePlayerBackToStartPosition(SpottedSequence.Outcome outcome)
    {
        alreadySpotted = false;
        if (outcome == SpottedSequence.Outcome.Shown && startPosition.Alive() is { } start) PlayerSpawner.instance?.MovePlayerNear(start);
        // Must come before the spawn, which would otherwise return the living dinosaur as it is.
        DestroyDinoForSection();
        SpawnDinoForSection();
    }

    sealed class StrictPatrol : CustomPatrolBehaviour
    {
        public StrictPatrol(CustomPatrolSection section) : base(section) => PatrolSection = section;

        public override CustomPatrolSection? PatrolSection { get => field.Alive(); }
        public override bool SendsBack => true;

        public override void PlayerSpotted() => PatrolSection?.PlayerSpotted();
    }
}

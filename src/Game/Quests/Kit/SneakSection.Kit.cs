namespace PexloGames;

public partial class SneakSection
{
    /// <summary>True if the player may begin at any of <see cref="startPositions"/>, and not at <see cref="startPos"/>.</summary>
    public bool useMultpleStartPoints;
    public List<PlayerDestination> startPositions = [];

    /// <summary>True if a player who was seen is put back to the start. Otherwise he has to walk back.</summary>
    public bool movePlayerBackToStartWhenSpotted = true;
    public bool destroyDinoWhenComplete = true;

    partial void OfferMoreStarts(ref IReadOnlyList<PlayerDestination> starts)
    {
        if (useMultpleStartPoints) starts = startPositions;
    }

    partial void LetRide(Dino dino, SneakQuestDinoData data)
    {
        if (!data.MountedDino) return;

        var rider = data is { useSpecificCharacterAppearance: true, characterAppearanceData: { } look } ? NPCSpawner.Instance.SpawnNPC(look)
            : data.characterAppearanceProfile is { } looks ? NPCSpawner.Instance.SpawnNPC(looks) : null;
        rider.Alive()?.MountDino(dino);
    }

    partial void LetWalkBack(ref bool walksBack)
    {
        walksBack = !movePlayerBackToStartWhenSpotted;
        if (!walksBack) return;

        Debug.Log("Sneaking failed, resetting destination to start sneaking point");
        LeadToStart();
    }

    partial void LetStay(SneakQuest? done, ref bool stay)
    {
        stay = !destroyDinoWhenComplete;
        if (!stay || done is null) return;

        foreach (var dino in dinos) spawner?.RemoveObject(done, dino.Object);
    }
}

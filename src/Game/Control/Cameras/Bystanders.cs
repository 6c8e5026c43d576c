namespace PexloGames;

/// <summary>
/// Keeps the picture of a film free: other people and animals that stand between its camera and what it shows, or right at the camera, vanish
/// until it is over. <see cref="NetPlayersManager"/> hides other players.
/// </summary>
sealed class Bystanders
{
    const float personHeight = 2;

    readonly HashSet<SceneObject> vanished = [];

    /// <summary>All but those of other players, and how high they reach.</summary>
    static IEnumerable<(SceneObject Body, float Top)> Animals
    {
        get
        {
            for (int i = 0; i < BattleEntity.All.Count; i++)
                if (BattleEntity.All[i].Alive() is { Dino: { Whose: not Whose.Theirs, dinoMeshRenderer: { } skin }, Object: { IsActive: true } animal })
                    yield return (animal, skin.Bounds.Max.Y);
        }
    }

    /// <param name="from">Where what the film shows begins, and where it ends.</param>
    /// <param name="depth">How far the way from the camera to it has to be free: 1 if nobody may stand right beside it either.</param>
    /// <param name="cast">Who plays in the film, or is kept out of it by somebody else.</param>
    public void Keep(Vector3 eye, Vector3 from, Vector3 to, float depth, params ReadOnlySpan<SceneObject?> cast)
    {
        for (int i = 0; i < NPC.All.Count; i++)
            if (NPC.All[i].Alive() is { Stands: true, Object: var person }) Look(person, person.Position.Y + personHeight, cast);
        foreach (var (animal, top) in Animals) Look(animal, top, cast);
        Hide();

        void Look(SceneObject body, float top, ReadOnlySpan<SceneObject?> cast)
        {
            if (!vanished.Contains(body) && !cast.Contains(body) && IsInWay(Footprint.Of(body), top, eye, from, to, depth)) vanished.Add(body);
        }
    }

    /// <summary>
    /// For a film with actors and cuts: animals so near to its camera that they would fill the picture are gone at once. One that was beaten there
    /// may just be getting up, and a small one may run from the player whom the film has brought here.
    /// </summary>
    public void KeepFromLens(Vector3 eye, SceneObject? cast)
    {
        const float lengths = 1.5f, roomForRunner = 12;

        foreach (var runner in Objects.All<ShyAnimal>())
            if (Vector3.Distance(runner.Object.Position, eye) < roomForRunner) vanished.Add(runner.Object);
        foreach (var (animal, _) in Animals)
            if (animal != cast && Footprint.Of(animal) is var body && body.DistanceTo(eye) < body.Length * lengths) vanished.Add(animal);
        Hide(atOnce: true);
    }

    /// <summary>For a camera that looks down: whoever reaches up to it goes as a whole, or only his claws would be left in the picture.</summary>
    public void KeepFromAbove(Vector3 eye, params ReadOnlySpan<SceneObject?> cast)
    {
        const float room = 3;

        foreach (var (animal, top) in Animals)
            if (!cast.Contains(animal) && top > eye.Y - room && Footprint.Of(animal).DistanceTo(eye) < room) vanished.Add(animal);
        Hide();
    }

    public void End() => vanished.Clear();

    void Hide(bool atOnce = false)
    {
        foreach (var body in vanished)
            if (body.IsAlive) Dither.Hide(body, atOnce);
    }

    /// <summary>True if a body stands right at the camera, or between it and what it shows.</summary>
    public static bool IsInWay(in Footprint body, float top, Vector3 eye, Vector3 from, Vector3 to, float depth)
    {
        const float farthest = 40, roomToEye = 2, room = 0.6f;
        const int parts = 4;

        float away = body.DistanceTo(eye);
        if (away is < roomToEye or > farthest) return away < roomToEye;

        for (int part = 0; part <= parts; part++)
            if (body.StandsBetween(eye, Vector3.Lerp(eye, Vector3.Lerp(from, to, part / (float)parts), depth), top, room)) return true;
        return false;
    }
}

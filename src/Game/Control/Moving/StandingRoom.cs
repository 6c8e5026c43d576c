namespace PexloGames;

/// <summary>Where a body has room: in no wall, fence or tree, and beside everybody who stands there. Whoever puts somebody elsewhere asks here.</summary>
/// <param name="body">The size of who is put there.</param>
sealed class StandingRoom(Footprint body, IEnumerable<Footprint> others)
{
    const float farthest = 40, shoulders = 0.5f, elbowRoom = 0.2f;

    readonly Footprint[] others = [.. others];

    /// <summary>For the player as he is now, on foot or riding.</summary>
    public static StandingRoom ForPlayer(Vector3 near) => new(OfPlayer, OthersNear(near, Game.CurrentMountedDino.Alive(), Game.LocalRider));

    public static StandingRoom For(Dino dino, Vector3 near) => new(Footprint.Of(dino.Object), OthersNear(near, dino, null));

    /// <summary>For a dinosaur on which the player gets at once, so that it may stand in his place.</summary>
    public static StandingRoom ForMount(Dino dino, Vector3 near) => new(Footprint.Of(dino.Object), OthersNear(near, dino, Game.LocalRider));

    /// <summary>For a dinosaur that is still to be created.</summary>
    public static StandingRoom ForNew(CharacterData kind, Vector3 near) => new(BodyOf(kind), OthersNear(near, null, null));

    /// <summary>
    /// For a dinosaur of the story. Its place was chosen, also among rocks or beside others, but if a player stands there, on foot or with his mount, it
    /// appears next to him.
    /// </summary>
    public static (Vector3 Place, Quaternion Turned) ForStory(CharacterData kind, Vector3 wanted, Quaternion turned)
    {
        var body = BodyOf(kind).At(wanted, Vector3.Transform(Vector3.UnitZ, turned));
        bool isTaken = Objects.All<Dino>().Where(static dino => dino is { Whose: Whose.Mine or Whose.Theirs, Dead: false, Object.IsActive: true } && !PlayerScreen.IsOnPage(dino.Object))
            .Select(static dino => Footprint.Of(dino.Object)).Concat(Walkers(except: null)).Any(player => body.GapTo(player, out _) < 0);
        return isTaken ? ForNew(kind, wanted).Nearest(wanted, turned) : (wanted, turned);
    }

    public static Footprint BodyOf(CharacterData kind) => Footprint.Of(kind.prefab.Original!);

    /// <summary>True if the player stands in somebody who was in the room before him, or in that one's dinosaur. So only one of two gives way.</summary>
    /// <param name="newcomer">The number of the only one who counts, or 0: friends may stand as close together as they like.</param>
    public static bool MustPlayerGiveWay(int newcomer = 0)
    {
        const float mostAbove = 3;
        var own = OfPlayer;
        return Objects.All<Dino>().Where(dino => dino.Object.IsActive && WasBefore(dino.netView)).Select(static dino => Footprint.Of(dino.Object))
            .Concat(Objects.All<Rider>().Where(rider => WasBefore(rider.netView)).Select(static rider => OnFoot(rider.Object.Position)))
            .Any(other => MathF.Abs(other.Middle.Y - own.Middle.Y) < mostAbove && own.GapTo(other, out _) < 0);

        bool WasBefore(NetView? view) =>
            view is { IsMine: false, OwnerNumber: > 0 and var number } && number < Net.LocalPlayer.Number && (newcomer == 0 || newcomer == number);
    }

    /// <summary>True if he or his mount reaches into a thing, and can hardly turn or leave, or into an animal of the scenery.</summary>
    public static bool IsPlayerStuck => OfPlayer is var own && (LongBody.Touches(own) || StandingBody.All.Any(body => own.GapTo(body.Footprint, out _) < 0));

    /// <summary>True if he or his mount reaches as far as one of these things, seen from above.</summary>
    public static bool IsPlayerAt(IEnumerable<SceneObject> things)
    {
        var own = OfPlayer;
        return things.Where(static thing => thing.IsAlive).Any(thing => thing.GetAllBelow<Collider>().Any(part => !part.isTrigger && own.GapTo(Around(part.Bounds), out _) < 0)
            || thing.GetAllBelow<StandingBody>().Any(body => own.GapTo(body.Footprint, out _) < 0));

        static Footprint Around(in Bounds bounds) => OnGround(bounds.Centre, MathF.Max(bounds.Size.X, bounds.Size.Z) / 2);
    }

    /// <summary>How much room is left to the next one. Negative if it stands in something or somebody.</summary>
    public float At(Vector3 place, Quaternion turned)
    {
        var there = body.At(place, Vector3.Transform(Vector3.UnitZ, turned));
        float room = others.Length == 0 ? farthest : others.Min(other => there.GapTo(other, out _)) - elbowRoom;
        return LongBody.Touches(there) ? MathF.Min(room, 0) - farthest : room;
    }

    /// <summary>The first of these places where the body has room, or else the one with most.</summary>
    public (Vector3 Place, Quaternion Turned) FirstFree(IEnumerable<(Vector3 Place, Quaternion Turned)> places)
    {
        var (best, most) = (default((Vector3, Quaternion)), float.NegativeInfinity);
        foreach (var choice in places)
        {
            float left = At(choice.Place, choice.Turned);
            if (left > most) (best, most) = (choice, left);
            if (most >= 0) break;
        }
        return best;
    }

    /// <summary>
    /// The place and direction nearest to the wanted ones where the body has room, on the same side of fences and walls. If there is no such place, the
    /// one with most room.
    /// </summary>
    public (Vector3 Place, Quaternion Turned) Nearest(Vector3 wanted, Quaternion turned)
    {
        const float step = 1.5f, mostSteps = 8, sides = 12, quarter = 45, metresPerQuarter = 1;
        const int fullTurn = 360;

        return FirstFree(from steps in Enumerable.Range(0, (int)mostSteps + 1)
                         from side in Enumerable.Range(0, steps == 0 ? 1 : (int)sides)
                         from turn in new[] { 0, 1, -1, 2, -2, 3, -3, 4 }
                         orderby steps * step + Math.Abs(turn) * metresPerQuarter
                         let away = Vector3.Transform(steps * step * Vector3.UnitZ, Turn.Yaw(side * fullTurn / sides))
                         let place = LandingPlace.OnGround(wanted + away)
                         where steps == 0 || CanWalk(wanted, place)
                         select (place, Turn.Yaw(turn * quarter) * turned));
    }

    /// <summary>True if a straight way over walkable ground leads there.</summary>
    public static bool CanWalk(Vector3 from, Vector3 to)
    {
        const float aside = 0.5f, reach = 2;
        return Navigation.Sample(to, out var free, reach) && Stroll.Distance(to, free) < aside && Navigation.IsStraight(from, free, Navigation.AllAreas);
    }

    static Footprint OfPlayer =>
        Game.CurrentMountedDino.Alive() is { } mount ? Footprint.Of(mount.Object) : OnFoot(Game.LocalRider?.Object.Position ?? default);

    static Footprint OnFoot(Vector3 place) => OnGround(place, shoulders);

    static Footprint OnGround(Vector3 place, float radius) => new(place, default, radius, radius);

    static IEnumerable<Footprint> Walkers(Rider? except) =>
        Objects.All<Rider>().Where(rider => rider != except && rider.MountedDino is null).Select(static rider => OnFoot(rider.Object.Position));

    /// <param name="mount">Not counted, like the walker.</param>
    static IEnumerable<Footprint> OthersNear(Vector3 place, Dino? mount, Rider? walker)
    {
        var beasts = Objects.All<Dino>().Where(dino => dino != mount && dino is { Dead: false, Object.IsActive: true } && !PlayerScreen.IsOnPage(dino.Object));
        var people = NPC.All.Where(static person => person is { IsAlive: true, Stands: true });
        return beasts.Select(static dino => Footprint.Of(dino.Object))
            .Concat(Walkers(except: walker))
            .Concat(people.Select(static person => OnFoot(person.Object.Position)))
            .Concat(StandingBody.All.Select(static body => body.Footprint))
            .Where(other => Vector3.Distance(other.Middle, place) < farthest);
    }
}

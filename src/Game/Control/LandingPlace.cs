namespace PexloGames;

/// <summary>Where a rider gets off. The place lies beside his dinosaur and turns with it.</summary>
/// <param name="Place">As the dinosaur sees it.</param>
/// <param name="IsBelowSaddle">True if he can slide down to it along a flank.</param>
/// <param name="IsBelowNode">True if that is the flank on which he also gets on.</param>
readonly record struct LandingPlace(SceneObject Animal, Vector3 Place, bool IsBelowSaddle, bool IsBelowNode)
{
    const float mostStep = 2; // the ground beside it may lie so much higher or lower

    public Vector3 Ground => GroundAt(Place, Animal);

    /// <summary>
    /// Chooses a place beside the dinosaur, on the side of something to gather or heal, or else anywhere around it where there is room.
    /// </summary>
    public static LandingPlace Choose(SceneObject mountingNode)
    {
        var animal = mountingNode.Parent!;
        var belowNode = animal.PointFromWorld(mountingNode.Position with { Y = animal.Position.Y }); // the node itself moves with the body
        var near = belowNode;
        if (WhatLiesNear(animal) is { } thing && animal.PointFromWorld(thing).X * near.X < 0) near.X = -near.X;
        var (far, behind) = (near with { X = -near.X }, animal.PointFromWorld(animal.Position - animal.Forward * (Footprint.Of(animal).Snout + 1)));
        Vector3[] places = [near, far, behind, .. Around(animal).OrderBy(place => Vector3.DistanceSquared(place, near))];
        var chosen = Array.Find(places, place => HasRoom(GroundAt(place, animal), animal));
        if (chosen == default) chosen = places.MaxBy(place => ClearOf(animal, GroundAt(place, animal)));

        // A roof may be nearer to any other point than the ground.
        var landing = FindFree(animal, GroundAt(chosen, animal), out var free) ? animal.PointFromWorld(free) : chosen;
        return new(animal, landing, chosen == near || chosen == far, chosen == belowNode);
    }

    /// <summary>True if nobody stands there, and nothing but the dinosaur is so near that the rider would end up elsewhere.</summary>
    public static bool HasRoom(Vector3 place, SceneObject animal)
    {
        const float aside = 0.4f, highest = 3, touch = 0.1f, elbowRoom = 0.9f;
        if (!FindFree(animal, place, out var free) || ((free - place) with { Y = 0 }).Length() > aside) return false;
        if (ClearOf(animal, place) < -touch) return false; // the ledge ends below it
        if (!Navigation.IsStraight(animal.Position, free, Navigation.AllAreas)) return false; // a fence stands between them

        for (int i = 0; i < BattleEntity.All.Count; i++)
            if (BattleEntity.All[i].Alive() is { IsDead: false, Object: { IsActive: true } other } && other != animal && other.Get<Dino>() is not null
                && IsIn(other)) return false;
        for (int i = 0; i < InjuredDino.All.Count; i++)
            if (IsIn(InjuredDino.All[i].Object)) return false;
        for (int i = 0; i < NPC.All.Count; i++)
            if (NPC.All[i].Alive() is { Stands: true, Object: var person } && Vector3.Distance(person.Position, place) < elbowRoom) return false;
        return true;

        bool IsIn(SceneObject other) => MathF.Abs(other.Position.Y - place.Y) < highest
            && (Footprint.Of(other).DistanceTo(place) < aside || Footprint.TailNear(place, other)?.DistanceTo(place) < aside);
    }

    /// <summary>The height of the terrain at this place, or of the bridge. In the air the height does not change.</summary>
    public static Vector3 OnGround(Vector3 place)
    {
        const float slope = 1.5f, rightBelow = 0.1f;
        if (Terrain.Active is not { } land) return place;

        float height = land.Object.Position.Y + land.HeightAt(place);
        if (place.Y - height < slope) return place with { Y = height };

        return Navigation.Sample(place, out var free, mostStep) && Stroll.Distance(place, free) < rightBelow ? free : place;
    }

    /// <summary>The nearest place where one can stand, or the ground below if there is none.</summary>
    public static Vector3 OnWalkableGround(Vector3 place) => Navigation.Sample(place, out var free, mostStep) ? free : Stroll.OnGround(place);

    /// <summary>On a slope that is higher or lower than where the animal stands.</summary>
    static Vector3 GroundAt(Vector3 place, SceneObject animal) => OnGround(animal.PointToWorld(place) with { Y = animal.Position.Y });

    /// <summary>The nearest injured dinosaur, herb or rock.</summary>
    static Vector3? WhatLiesNear(SceneObject animal)
    {
        const float reach = 8;
        var body = Footprint.Of(animal);
        float nearest = reach;
        Vector3? found = null;
        for (int i = 0; i < InjuredDino.All.Count; i++) Compare(InjuredDino.All[i].Object);
        foreach (var thing in Physics.OverlapSphere(animal.Position, reach, LayerMask.Of("Resource")))
            if (thing.Object.Get<CraftingResource>() is { Amount: > 0 }) Compare(thing.Object);
        return found;

        void Compare(SceneObject thing)
        {
            float distance = body.DistanceTo(thing.Position);
            if (distance < nearest) (found, nearest) = (thing.Position, distance);
        }
    }

    /// <summary>The distance from the dinosaur at which the rider would end up, because his agent moves him to the nearest walkable point.</summary>
    static float ClearOf(SceneObject animal, Vector3 place) =>
        FindFree(animal, place, out var free) ? Footprint.Of(animal).DistanceTo(free) : float.NegativeInfinity;

    /// <summary>Finds the walkable point next to a place, but none from which there is no way down, such as a roof.</summary>
    static bool FindFree(SceneObject animal, Vector3 place, out Vector3 free) =>
        Navigation.Sample(place, out free, mostStep) && Navigation.CanReach(animal.Position, free, new(0, Navigation.AllAreas));

    /// <summary>Places all around the dinosaur at several distances.</summary>
    static IEnumerable<Vector3> Around(SceneObject animal)
    {
        const int directions = 16;
        const float nearest = 0.8f, farthest = 3.2f, step = 0.8f;

        var ground = Footprint.Of(animal);
        for (int i = 0; i < directions; i++)
        {
            var way = Vector3.Transform(Vector3.UnitZ, Turn.Yaw(360f * i / directions));
            var skin = ground.Middle + ground.Spine * MathF.Sign(Vector3.Dot(ground.Spine, way)) + way * ground.Radius;
            for (float reach = nearest; reach <= farthest; reach += step) yield return animal.PointFromWorld((skin + way * reach) with { Y = animal.Position.Y });
        }
    }
}

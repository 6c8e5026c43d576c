namespace PexloGames;

/// <summary>
/// Keeps the player out of dinosaurs and people, whether he rides or walks: he slows down in front of them and slides along them. Only
/// a moving player gives way, so nobody is pushed around by others. If he keeps pushing he gets through, so he is never trapped. His own
/// dinosaurs step aside when he comes through their home.
/// </summary>
sealed class Jostling
{
    /// <summary>Bodies may overlap by this much, so that contact is noticed.</summary>
    const float touch = 0.15f;
    const float secondsAhead = 0.15f, mostAbove = 3, comesOutPerSecond = 2.5f, secondsGivingWay = 1.5f;

    /// <summary>Below this share of the wanted speed the player is stuck. After this many seconds he passes through at the squeezing speed.</summary>
    const float stuckBelow = 0.5f, patienceOfMount = 3, patienceWithPeople = 1.7f, patienceInFight = 0.6f, patienceOnFoot = 1, patienceAtHome = 0.5f;
    const float squeezingSpeed = 3;

    const float shoulders = 0.45f;

    float blockedFor, patienceWithThem;
    double movedAt = double.NegativeInfinity;

    /// <summary>Returns the velocity that is possible between the others, and the way out of bodies that the player overlaps.</summary>
    /// <param name="mayPass">Not while he faces an enemy: then pressing on means staying close.</param>
    public (Vector3 Velocity, Vector3 WayOut) KeepOut(SceneObject model, Vector3 wanted, bool mayPass)
    {
        bool moves = (wanted with { Y = 0 }).Length() > 0.01f;
        if (moves) movedAt = Time.SinceStart;
        if (Time.SinceStart > movedAt + secondsGivingWay || model.Get<BattleEntity>() is not { } self) return (wanted, default);

        bool isOnFoot = model.Get<CapsuleCollider>() is null;
        if (!isOnFoot && !IsSolid(self)) return (wanted, default);

        var me = Footprint.Of(model);
        var (velocity, wayOut) = (wanted, Vector3.Zero);
        float longestPatience = 0; // with those whom he touches
        for (int i = 0; i < BattleEntity.All.Count; i++)
        {
            var other = BattleEntity.All[i];
            if (other != self && IsLevelWith(me, other.Object) && IsSolid(other)) GiveWayToBody(other.Object);
        }
        for (int i = 0; i < InjuredDino.All.Count; i++)
            if (InjuredDino.All[i].Object is { IsActive: true } patient && IsLevelWith(me, patient)) GiveWayToBody(patient);
        for (int i = 0; i < NPC.All.Count; i++)
            if (NPC.All[i].Alive() is { Stands: true, Object: var person } && IsLevelWith(me, person))
                GiveWay(new(person.Position, default, shoulders, shoulders), patienceWithPeople);
        for (int i = 0; i < StandingBody.All.Count; i++)
            if (IsLevelWith(me, StandingBody.All[i].Object)) GiveWay(StandingBody.All[i].Footprint);
        if (HabitatManager.Instance.Alive()?.builtHabitatsInScene is { } habitats)
            for (int i = 0; i < habitats.Count; i++) GiveWayAtHome(habitats[i]);
        if (PenManager.Instance?.pen is { } pen) GiveWayAtHome(pen);

        if (!mayPass) return (velocity, AtMost(wayOut, comesOutPerSecond * Time.Delta)); // a blow that pushes him does not renew his patience

        bool touches = longestPatience > 0;
        if (touches) patienceWithThem = longestPatience;
        float patience = isOnFoot ? patienceOnFoot : self.InCombat ? patienceInFight : patienceWithThem;
        bool isSqueezing = blockedFor > patience, isStuck = velocity.Length() < wanted.Length() * stuckBelow || velocity.Length() < squeezingSpeed / 2;
        if (moves && touches && (isSqueezing || isStuck)) blockedFor += Time.Delta;
        else if (!moves || isSqueezing || !isStuck) blockedFor = 0;
        else blockedFor = MathF.Max(0, blockedFor - Time.Delta); // who is pushed back loses touch for a moment, and has not come past
        if (blockedFor > patience) return (AtMost(wanted, MathF.Max(squeezingSpeed, velocity.Length())), default);
        return (velocity, AtMost(wayOut, comesOutPerSecond * Time.Delta));

        // Dinosaurs in their homes are no fighters.
        void GiveWayAtHome(IDinoHome home)
        {
            if (home is Component { IsAlive: false } || (home.Yard.Object.Position - me.Middle).x0z().Length() > home.Yard.radius + me.Length) return;

            for (int i = 0; i < home.Dinos.Count; i++)
                if (home.Dinos[i].Alive() is { Object: { IsActive: true } body } resident && IsLevelWith(me, body))
                {
                    GiveWayToBody(body, patienceAtHome);
                    if (moves && mayPass && me.GapTo(Footprint.Of(body), out var away) < 0) resident.AI?.StepAside(wanted, away);
                }
        }

        void GiveWayToBody(SceneObject body, float patience = patienceOfMount)
        {
            GiveWay(Footprint.Of(body), patience, body.Forward * (body.Get<Animator>()?.GetFloat(AnimationManager.VELY) ?? 0));
            if (Footprint.TailNear(me.Middle, body) is { } tail) GiveWay(tail, patience);
        }

        void GiveWay(in Footprint other, float patience = patienceOfMount, Vector3 runs = default)
        {
            float gap = me.GapTo(other, out var away) + touch;
            if (isOnFoot && gap < -me.Radius) return; // a player under a dinosaur's belly may leave in any direction

            float flight = MathF.Max(0, -Vector3.Dot(runs, away)); // or he would never catch up with who runs before him
            velocity -= away * MathF.Min(0, Vector3.Dot(velocity, away) + flight + MathF.Max(0, gap) / secondsAhead);
            if (gap < 0) wayOut -= away * gap;
            if (gap < touch) longestPatience = MathF.Max(longestPatience, patience);
        }
    }

    static bool IsLevelWith(in Footprint me, SceneObject other) => MathF.Abs(other.Position.Y - me.Middle.Y) <= mostAbove;

    /// <summary>False for the dead, the hidden, and those whose collider is disabled because they are thrown or charge.</summary>
    static bool IsSolid(BattleEntity fighter) =>
        fighter.Object is { IsActive: true, IsHidden: false } body && !fighter.IsDead && body.Get<CapsuleCollider>() is { Enabled: true };

    static Vector3 AtMost(Vector3 way, float length) => way.Length() > length ? way.Normalised() * length : way;
}

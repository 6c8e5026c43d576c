namespace PexloGames;

/// <summary>
/// Shows a fight from the side, so that the player and his enemy are visible: the one on whom he has locked, or who faces him while he
/// stands still. The view stays for some time after the enemy has fallen or fled, until the player rides away or turns it himself.
/// </summary>
sealed class FightView
{
    const float secondsAfterFight = 2.5f, secondsAfterAttack = 0.5f, secondsToSteerAway = 0.4f;
    const float secondsToComeOver = 0.8f, secondsToReturn = 1.4f, secondsToFollow = 0.2f, secondsToShow = 0.4f, secondsToChangeSide = 0.5f;

    /// <summary>An enemy who is further away attacks nobody yet, and is not followed when he flees.</summary>
    const float farthestAttacker = 22, farthestShown = 12;

    /// <summary>The middle of the picture is the player himself if his enemy's place in it is nearer than this.</summary>
    const float leastApart = 0.02f;

    /// <summary>The view is bad if less than this share of the way to a fighter is free.</summary>
    const float crampedRoom = 0.8f, leastGain = 0.25f, patience = 0.6f;

    /// <summary>The cost of turning the view by half a circle, as a share of free room.</summary>
    const float costOfTurn = 0.25f;

    /// <summary>The angles between the view and the way to the enemy, in degrees. The first two show most, and others need to have more room.</summary>
    static ReadOnlySpan<float> sides => [-67, 67, -42, 42, -98, 98];

    // Of the present frame.
    Rider rider = null!;
    RiderCameras cameras = null!;
    Vector3 looks;

    Vector3 way, waySpeed, shownWay, shownWaySpeed;
    float secondsLeft, secondsSteered, side, wantedSide, sideSpeed, crampedFor;
    bool isLeaving, isInGroup, wasLocked, hasMetEnemy;

    SceneObject? enemy { get => field.Alive(); set; }

    /// <summary>An enemy from whom the player has turned the view away.</summary>
    SceneObject? ignored { get => field.Alive(); set; }

    /// <summary>Goes from the player to where the enemy is, or was last seen, and back.</summary>
    SceneObject? place { get => field.Alive(); set; }

    public bool IsShown { get; private set; }

    /// <summary>The enemy in the picture.</summary>
    public SceneObject? Shown => IsShown ? enemy : null;

    /// <summary>Forgets the fight, because the player was moved to another place.</summary>
    public void End()
    {
        enemy = null;
        secondsLeft = 0;
        shownWay = shownWaySpeed = default;
        IsShown = false;
    }

    /// <summary>The enemy on whom the player has locked, or null. On foot he locks on nobody: there he has clicked on whom he wants to tame.</summary>
    public static SceneObject? LockedEnemyOf(Rider rider) => rider is { IsFighting: true, lockedOn: true } ? LockOnController.Instance?.Target : null;

    /// <param name="turnsView">The player turns the view himself.</param>
    /// <param name="isBusy">The player talks, or tames an animal.</param>
    public void Follow(Rider rider, RiderCameras cameras, GameCamera view, bool turnsView, bool isBusy)
    {
        this.rider = rider;
        this.cameras = cameras;
        looks = view.Object.Forward;
        secondsSteered = Math.Clamp(secondsSteered + (rider.joyPawn.IsSteered ? Time.Delta : -Time.Delta / 2), 0, secondsToSteerAway);
        isLeaving = secondsSteered >= secondsToSteerAway || isLeaving && secondsSteered > 0;
        secondsLeft -= Time.Delta;
        hasMetEnemy = rider.IsFighting && (hasMetEnemy || rider.lockedOn || rider.CurrentBattleEntity.NearestTargetter.Alive() is not null);
        if (wasLocked != rider.lockedOn) cameras.RiderStateBlender.Glide(secondsToComeOver); // because the group has changed
        wasLocked = rider.lockedOn;
        if (LockedEnemyOf(rider) is { } locked) Watch(locked, secondsAfterFight);
        else if (turnsView) LeaveViewToPlayer();
        else if (isLeaving || isBusy || rider.joyPawn.isFlying || rider.CurrentBattleEntity.Alive() is not { IsDead: false }) secondsLeft = 0;
        else if (secondsLeft <= secondsAfterAttack && OpponentOf(rider) is { } opponent) Watch(opponent, secondsAfterAttack);

        if (IsShown && secondsLeft <= 0)
        {
            IsShown = false;
            cameras.RiderStateBlender.Glide(secondsToReturn);
        }
        if (IsShown) Turn();
        else cameras.mountedFreeCam.glance = 0;
        ShowEnemy(view.lookatGroup);
    }

    void Watch(SceneObject next, float seconds)
    {
        secondsLeft = seconds;
        if (IsShown && next == enemy)
        {
            KeepFree(next);
            return;
        }

        cameras.RiderStateBlender.Glide(secondsToComeOver);
        IsShown = true;
        enemy = next;
        ignored = null;
        (way, waySpeed) = (WayTo(next), default);
        (wantedSide, _) = BestSide(next);
        side = wantedSide;
        sideSpeed = crampedFor = 0;
    }

    /// <summary>Changes the side if something hides a fighter for some time.</summary>
    void KeepFree(SceneObject shown)
    {
        float room = RoomAt(shown, wantedSide);
        crampedFor = room < crampedRoom ? crampedFor + Time.Delta : 0;
        if (crampedFor < patience) return;

        crampedFor = 0;
        var (better, free) = BestSide(shown);
        if (free > room + leastGain) wantedSide = better;
    }

    /// <summary>The view stays where it is, and the player turns it from there.</summary>
    void LeaveViewToPlayer()
    {
        if (!IsShown) return;

        cameras.RiderStateBlender.Glide(secondsToReturn); // it comes nearer, because it need not show both any more
        var riding = cameras.mountedFreeCam;
        riding.xAxis.Move(riding.glance);
        ignored = enemy;
        IsShown = false;
        secondsLeft = 0;
    }

    void Turn()
    {
        if (enemy is { } shown) way = Numbers.Smooth(way, WayTo(shown), ref waySpeed, secondsToFollow, Time.Delta);
        side = Numbers.Smooth(side, wantedSide, ref sideSpeed, secondsToChangeSide, Time.Delta);
        float view = Heading(way) + side - Heading(rider.Object.Forward);
        cameras.PlaceFight(view);
        cameras.mountedFreeCam.glance = view - cameras.mountedFreeCam.xAxis.value;
    }

    /// <summary>
    /// Moves the middle of the picture between both. While the player has locked on to his enemy, the group has him anyway. On foot the camera
    /// is so close that the middle may be behind it: there the view turns to the enemy instead.
    /// </summary>
    void ShowEnemy(TargetGroup group)
    {
        bool isNeeded = IsShown && !rider.lockedOn && rider.MountedDino is not null;
        shownWay = Numbers.Smooth(shownWay, isNeeded ? way : default, ref shownWaySpeed, secondsToShow, Time.Delta);
        bool isApart = shownWay.Length() > leastApart;
        if (isApart) (place ??= new("Enemy in view")).Position = rider.Object.Position + shownWay;
        isInGroup &= place is not null;
        if (place is not { } shown || isApart == isInGroup) return;

        isInGroup = isApart;
        if (isApart) group.Add(shown);
        else group.Remove(shown);
    }

    (float Side, float Room) BestSide(SceneObject enemy)
    {
        var (best, room, most) = (sides[0], 0f, float.NegativeInfinity);
        float ahead = Heading(WayTo(enemy)) - Heading(looks);
        for (int i = 0; i < sides.Length; i++)
        {
            float free = RoomAt(enemy, sides[i]), turn = MathF.Abs(Numbers.AngleTo(0, ahead + sides[i])) / 180;
            float worth = free - turn * costOfTurn - (i < 2 ? 0 : leastGain);
            if (worth > most) (best, room, most) = (sides[i], free, worth);
        }
        return (best, room);
    }

    /// <summary>The free share of the ways from the camera to both fighters, from 0 to 1.</summary>
    float RoomAt(SceneObject enemy, float side)
    {
        var player = rider.Object.Position;
        float view = Heading(WayTo(enemy)) + side;
        return MathF.Min(RoomTo(rider.MountedDino?.Object ?? rider.Object), RoomTo(enemy));

        float RoomTo(SceneObject fighter) =>
            cameras.RoomTo(player, view, fighter.Get<EntityRigTracking>()?.Get(Point.Center).Position ?? fighter.Position + Vector3.UnitY, fighter);
    }

    /// <summary>Who attacks him. If a spell for himself has begun the fight, it is whom he is about to strike.</summary>
    SceneObject? OpponentOf(Rider rider) =>
        rider.IsFighting && (rider.CurrentBattleEntity.NearestTargetter.Alive() ?? MarkedFor(rider)) is { } opponent && opponent != ignored
            && Vector3.Distance(opponent.Position, rider.Object.Position) < farthestAttacker ? opponent : null;

    SceneObject? MarkedFor(Rider rider) =>
        !hasMetEnemy && rider.riderTargettingController.currentTargettable.Alive() is TargettableDino marked && marked.DeedFor(rider) == Deed.Strike
            ? marked.Object : null;

    Vector3 WayTo(SceneObject enemy) => Numbers.Toward(default, enemy.Position - rider.Object.Position, farthestShown);

    static float Heading(Vector3 way) => Numbers.AngleAbout(Vector3.UnitZ, way with { Y = 0 }, Vector3.UnitY);
}

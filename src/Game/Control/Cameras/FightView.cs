namespace PexloGames;

/// <summary>
/// Shows a fight from the side, so that the player and his enemy are visible: the one on whom he has locked, or who attacks him while he
/// stands still. The view stays for some time after the enemy has fallen or fled, until the player rides away or turns it himself.
/// </summary>
sealed class FightView
{
    const float secondsAfterFight = 2.5f, secondsAfterAttack = 0.5f, secondsToSteerAway = 0.4f;
    const float secondsToComeOver = 0.8f, secondsToReturn = 1.4f, secondsToFollow = 0.2f, secondsToChangeSide = 0.5f;

    /// <summary>An enemy who is further away attacks nobody yet, and is not followed when he flees.</summary>
    const float farthestAttacker = 22, farthestShown = 12;

    /// <summary>The view is bad if less than this share of the way to a fighter is free.</summary>
    const float crampedRoom = 0.8f, leastGain = 0.25f, patience = 0.6f;

    /// <summary>The cost of turning the view by half a circle, as a share of free room.</summary>
    const float costOfTurn = 0.25f;

    /// <summary>The angles between the view and the way to the enemy, in degrees. The first two show most, and others need to have more room.</summary>
    static ReadOnlySpan<float> sides => [-67, 67, -42, 42, -98, 98];

    Vector3 way, waySpeed;
    float left, steered, side, wantedSide, sideSpeed, crampedFor;
    bool isLeaving, isInGroup;

    SceneObject? enemy { get => field.Alive(); set; }

    /// <summary>An enemy from whom the player has turned the view away.</summary>
    SceneObject? ignored { get => field.Alive(); set; }

    /// <summary>Stands where the enemy is, or was last seen.</summary>
    SceneObject? place { get => field.Alive(); set; }

    public bool IsShown { get; private set; }

    /// <summary>The enemy in the picture.</summary>
    public SceneObject? Shown => IsShown ? enemy : null;

    /// <summary>Forgets the fight, because the player was moved to another place.</summary>
    public void End() => (enemy, left, IsShown) = (null, 0, false);

    /// <param name="looks">The direction of the view.</param>
    /// <param name="isBusy">The player talks, or tames an animal.</param>
    public void Follow(Rider rider, RiderCameras cameras, TargetGroup group, Vector3 looks, bool isLockedOn, bool steers, bool turnsView, bool isBusy)
    {
        steered = Math.Clamp(steered + (steers ? Time.Delta : -Time.Delta / 2), 0, secondsToSteerAway);
        isLeaving = steered >= secondsToSteerAway || isLeaving && steered > 0;
        left -= Time.Delta;
        if (isLockedOn) Watch(rider, cameras, looks, LockOnController.Instance!.Target!, secondsAfterFight);
        else if (turnsView) LeaveViewTo(cameras.mountedFreeCam);
        else if (isLeaving || isBusy || rider.joyPawn.isFlying || rider.CurrentBattleEntity.Alive() is not { IsDead: false }) left = 0;
        else if (left <= secondsAfterAttack && AttackerOf(rider) is { } attacker) Watch(rider, cameras, looks, attacker, secondsAfterAttack);

        if (IsShown && left <= 0)
        {
            IsShown = false;
            cameras.RiderStateBlender.Glide(secondsToReturn);
        }
        if (IsShown) Turn(rider, cameras);
        else cameras.mountedFreeCam.glance = 0;
        ShowEnemy(rider, group);
    }

    void Watch(Rider rider, RiderCameras cameras, Vector3 looks, SceneObject next, float seconds)
    {
        left = seconds;
        if (IsShown && next == enemy)
        {
            KeepFree(rider, cameras, looks, next);
            return;
        }

        cameras.RiderStateBlender.Glide(secondsToComeOver);
        (IsShown, enemy, ignored) = (true, next, null);
        (way, waySpeed) = (WayTo(next, rider), default);
        (wantedSide, _) = BestSide(rider, cameras, looks, next);
        (side, sideSpeed, crampedFor) = (wantedSide, 0, 0);
    }

    /// <summary>Changes the side if something hides a fighter for some time.</summary>
    void KeepFree(Rider rider, RiderCameras cameras, Vector3 looks, SceneObject shown)
    {
        float room = RoomAt(rider, cameras, shown, wantedSide);
        crampedFor = room < crampedRoom ? crampedFor + Time.Delta : 0;
        if (crampedFor < patience) return;

        crampedFor = 0;
        var (better, free) = BestSide(rider, cameras, looks, shown);
        if (free > room + leastGain) wantedSide = better;
    }

    /// <summary>The view stays where it is, and now belongs to the player.</summary>
    void LeaveViewTo(FreeLookCamera riding)
    {
        if (!IsShown) return;

        riding.xAxis.Move(riding.glance);
        (IsShown, left, ignored) = (false, 0, enemy);
    }

    void Turn(Rider rider, RiderCameras cameras)
    {
        if (enemy is { } shown) way = Numbers.Smooth(way, WayTo(shown, rider), ref waySpeed, secondsToFollow, Time.Delta);
        side = Numbers.Smooth(side, wantedSide, ref sideSpeed, secondsToChangeSide, Time.Delta);
        float view = Heading(way) + side - Heading(rider.Object.Forward);
        cameras.PlaceFight(view);
        cameras.mountedFreeCam.glance = view - cameras.mountedFreeCam.xAxis.value;
    }

    /// <summary>Keeps both in the middle of the picture. While the player has locked on to his enemy, the group has him anyway.</summary>
    void ShowEnemy(Rider rider, TargetGroup group)
    {
        bool isNeeded = IsShown && !rider.lockedOn;
        if (isNeeded) (place ??= new("Enemy in view")).Position = rider.Object.Position + way;
        isInGroup &= place is not null;
        if (place is not { } shown || isNeeded == isInGroup) return;

        isInGroup = isNeeded;
        if (isNeeded) group.Add(shown);
        else group.Remove(shown);
    }

    static (float Side, float Room) BestSide(Rider rider, RiderCameras cameras, Vector3 looks, SceneObject enemy)
    {
        var (best, room, most) = (sides[0], 0f, float.NegativeInfinity);
        float ahead = Heading(WayTo(enemy, rider)) - Heading(looks);
        for (int i = 0; i < sides.Length; i++)
        {
            float free = RoomAt(rider, cameras, enemy, sides[i]), turn = MathF.Abs(Numbers.AngleTo(0, ahead + sides[i])) / 180;
            float worth = free - turn * costOfTurn - (i < 2 ? 0 : leastGain);
            if (worth > most) (best, room, most) = (sides[i], free, worth);
        }
        return (best, room);
    }

    /// <summary>The free share of the ways from the camera to both fighters, from 0 to 1.</summary>
    static float RoomAt(Rider rider, RiderCameras cameras, SceneObject enemy, float side)
    {
        var player = rider.Object.Position;
        float view = Heading(WayTo(enemy, rider)) + side;
        return MathF.Min(RoomTo(rider.MountedDino?.Object ?? rider.Object), RoomTo(enemy));

        float RoomTo(SceneObject fighter) =>
            cameras.RoomTo(player, view, fighter.Get<EntityRigTracking>()?.Get(Point.Center).Position ?? fighter.Position + Vector3.UnitY, fighter);
    }

    SceneObject? AttackerOf(Rider rider) =>
        rider is { CurrentBattleEntity: { InCombat: true, NearestTargetter: { } attacker } } && attacker != ignored
            && Vector3.Distance(attacker.Position, rider.Object.Position) < farthestAttacker ? attacker : null;

    static Vector3 WayTo(SceneObject enemy, Rider rider) => Numbers.Toward(default, enemy.Position - rider.Object.Position, farthestShown);

    static float Heading(Vector3 way) => Numbers.AngleAbout(Vector3.UnitZ, way with { Y = 0 }, Vector3.UnitY);
}

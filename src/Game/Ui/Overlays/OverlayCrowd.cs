namespace PexloGames;

/// <summary>
/// Keeps the signs over dinosaurs from covering each other, the player's character and fixed parts of the interface, by moving them up
/// or down. The player's own dinosaur has priority, because the camera follows it and its sign can stay where it is; then his target, then
/// the nearest one. A sign that would move too far from its owner fades, and so do those of wild animals that only watch his fight, or
/// how he helps an injured one, that of whoever has vanished or is only just coming, and the name of a building behind another. In a fight of
/// several only his target says all about itself.
/// </summary>
public sealed class OverlayCrowd : Component
{
    const float headSize = 40, bodyBelowHead = 70, furthestStep = 130, furthestOverBuilding = 45, stepsPerSecond = 12, secondsToFade = 0.15f, roomForMark = 44;

    /// <summary>The sign of a tall mount does not stand higher than that over its rider's head, or it would hang at the edge of the picture.</summary>
    const float mostOverHead = 90;

    /// <summary>The height of a sign without what a capture takes.</summary>
    const float briefHeight = 34;
    const float secondsToReadFlying = 2;
    const float rankOfOwn = -2, rankOfTarget = -1, rankOfUnseen = float.PositiveInfinity;

    readonly record struct Sign(UIFollowDistance Follower, Widget Widget, float Rank, bool IsBrief)
    {
        /// <summary>A name takes no more room than its letters.</summary>
        public Vector2 Size => Follower.Object.Get<PlayerNameOverlay>()?.WrittenSize ?? Widget.Size;

        /// <summary>The name of a building would say nothing in the sky or at its foot.</summary>
        public float FurthestStep => Follower.hidesBeforePlayer ? furthestOverBuilding : furthestStep;

        public bool IsMarked => Rank == rankOfTarget && TargetOverlayAssigner.GetsMark(Follower.target!);
    }

    readonly List<Sign> signs = [];
    readonly List<Rect> taken = [];

    /// <summary>Where numbers and words that fly up are read, and until when.</summary>
    readonly List<(Rect Place, double Until)> flown = [];
    float topOfHead;

    /// <summary>The arrow over the player's target, which goes along with its sign.</summary>
    UIFollowTarget? mark;

    /// <summary>Returns how far aside a number or word has to fly to cover neither signs nor others, and keeps that place for it.</summary>
    public Vector2 MakeRoomFor(Vector3 middle, Vector2 size)
    {
        if (Object.GetAbove<Interface>() is not { } root) return default;

        flown.RemoveAll(static one => one.Until < Time.SinceStart);
        var (wanted, screen) = (FreePlace.Around(middle, size), FreePlace.Around(root.Object.Position, Interface.Size));
        if (signs.Count == 0 && Game.LocalRider is { } rider) CollectTaken(rider, screen);
        var step = FreePlace.Aside(wanted, [.. taken, .. flown.Select(static one => one.Place)], screen, default) ?? default;
        flown.Add((wanted with { X = wanted.X + step.X, Y = wanted.Y + step.Y }, Time.SinceStart + secondsToReadFlying));
        return step;
    }

    protected override void LateTick()
    {
        if (Game.LocalRider is not { } rider || Object.GetAbove<Interface>() is not { } root) return;

        Collect(rider);
        if (signs.Count == 0) return;

        var screen = FreePlace.Around(root.Object.Position, Interface.Size);
        CollectTaken(rider, screen);
        for (int first = 0, end; first < signs.Count; first = end)
        {
            // Several signs over one animal move together.
            var size = Vector2.Zero;
            for (end = first; end < signs.Count && signs[end].Follower.target == signs[first].Follower.target; end++)
                size = Vector2.Max(size, signs[end].Size);

            var step = TakePlace(signs[first], size, screen);
            for (int i = first; i < end; i++) Move(signs[i], step);
            if (signs[first].IsMarked) mark.Alive()?.Aside = signs[first].Follower.Aside;
        }
    }

    /// <summary>Begins anew with what is taken: by the fixed parts of the interface, a lesson and the player's character.</summary>
    void CollectTaken(Rider rider, Rect screen)
    {
        StaysUncovered.Collect(taken);
        if (Objects.First<TutorialUILabel>()?.Covered is { } lesson) taken.Add(lesson);
        topOfHead = float.PositiveInfinity;
        if (FigureOf(rider) is not { } figure) return;

        topOfHead = figure.Max.Y;
        taken.Add(rider.MountedDino is null ? figure : figure with { Y = screen.Y, Height = figure.Max.Y - screen.Y }); // his mount's back too
    }

    /// <summary>
    /// The area of the player's head and back on the screen. In a match nobody sees him, but only his dinosaur. From above he is too small to
    /// need one.
    /// </summary>
    internal static Rect? FigureOf(Rider rider)
    {
        if (PlayerScreen.IsShowingView(ViewNames.Main)) return null;
        if (rider.trackingPoints.Alive()?.Get(Point.Head).Alive() is not { } head || UIFramework.Instance?.uiCamera is not { } interfaceEye) return null;

        bool isDino = rider is { PlayingAsDino: true, MountedDino: not null };
        var top = isDino ? rider.MountedDino!.Object.Position + Vector3.UnitY * rider.MountedDino.Height : head.Position;
        if (GameCamera.Instance?.Camera.Alive()?.ToViewport(top) is not { Z: > 0 } seen) return null;

        float below = isDino ? (headSize + bodyBelowHead) / 2 : bodyBelowHead / 2;
        return FreePlace.Around(interfaceEye.FromViewport(seen) - new Vector3(0, below, 0), new(headSize, headSize + bodyBelowHead));
    }

    void Collect(Rider rider)
    {
        SceneObject? target = rider.riderTargettingController.Alive()?.currentTargettable?.Object, own = rider.MountedDino?.Object;
        bool fights = rider.IsFighting, aims = fights && target.Alive()?.Get<BattleEntity>() is not null;
        bool helps = InjuredDino.IsWithPlayer;
        signs.Clear();
        mark = null;
        for (int i = 0; i < Object.Children.Count; i++)
        {
            var child = Object.Children[i];
            if (child.Get<UIFollowTarget>() is { } one and not UIFollowDistance && one.target == target) mark = one;
            if (child.Get<UIFollowDistance>() is not { makesRoom: true } follower || child.Get<Widget>() is not { } widget) continue;

            if (follower.IsShown && follower.target.Alive() is { } bearer && child.Get<Panel>() is not { alpha: 0 })
            {
                float rank = follower.hidesBeforePlayer && follower.IsBehindHouse ? rankOfUnseen : RankOf(bearer);
                bool isBrief = aims && rank >= 0 && bearer.Get<BattleEntity>() is { IsNPC: true };
                child.Get<BattleEntityOverlay>()?.IsBrief = isBrief;
                signs.Add(new(follower, widget, rank, isBrief));
            }
            else widget.alpha = 0;
        }
        signs.Sort(static (a, b) => a.Rank.CompareTo(b.Rank));

        float RankOf(SceneObject bearer) =>
            bearer == target ? rankOfTarget
            : bearer == own ? rankOfOwn
            : Dither.HasVanished(bearer) ? rankOfUnseen
            : (fights || helps) && bearer.GetAbove<BattleEntity>() is { IsNPC: true, InCombat: false } ? rankOfUnseen
            : Vector3.Distance(bearer.Position, rider.Object.Position);
    }

    /// <summary>Returns how far the sign has to move, or null if there is no room.</summary>
    Vector2? TakePlace(Sign sign, Vector2 size, Rect screen)
    {
        if (sign.Rank == rankOfUnseen) return null;

        var wanted = FreePlace.Around(sign.Follower.PlaceOverTarget, size);
        if (sign.Rank == rankOfOwn) wanted = wanted with { Y = MathF.Min(wanted.Y, topOfHead + mostOverHead) };
        float lower = wanted.Y - (sign.Follower.PlaceOverTarget.Y - size.Y / 2);
        float sideways = MathF.Max(0, screen.X - wanted.X) + MathF.Min(0, screen.Max.X - wanted.Max.X);
        wanted = wanted with { X = wanted.X + sideways };
        if (sign.IsMarked) wanted = wanted with { Height = size.Y + roomForMark };
        else if (sign.IsBrief) wanted = wanted with { Y = wanted.Max.Y - briefHeight, Height = briefHeight };
        float? free = FreePlace.Lift(wanted, taken, screen, sign.Follower.Aside.Y - lower);
        if (sign.Rank >= 0 && (free is not { } far || MathF.Abs(far) > sign.FurthestStep)) return null;

        // The signs of both fighters always show, and the others make room for them. Where buttons fill the height of the screen, they stand beside these.
        var step = free is { } lift ? new(0, lift)
            : FreePlace.Aside(wanted, taken, screen, sign.Follower.Aside - new Vector2(sideways, lower)) ?? default;
        taken.Add(wanted with { X = wanted.X + step.X, Y = wanted.Y + step.Y });
        return step + new Vector2(sideways, lower);
    }

    void Move(Sign sign, Vector2? step)
    {
        var (follower, widget, _, _) = sign;
        if (step is { } to) follower.Aside = widget.alpha == 0 ? to : Vector2.Lerp(follower.Aside, to, MathF.Min(1, stepsPerSecond * Delta));
        widget.alpha = Math.Clamp(widget.alpha + (step is null ? -Delta : Delta) / secondsToFade, 0, 1);
    }
}

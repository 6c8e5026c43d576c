namespace PexloGames;

/// <summary>The text of a tutorial step. It moves beside its target, and is hidden on pages that have nothing to do with it.</summary>
public sealed class TutorialUILabel : TutorialIndicator
{
    /// <summary>It comes back to where it belongs if that is free whenever it looks twice: something may only have left it for a moment.</summary>
    const float secondsBetweenLooks = 0.6f, sameStep = 8;

    const float speed = 1400, secondsToFade = 0.2f, unseen = 0.15f, sheetCorner = 26, furthest = 420, roomForThing = 90, furthestTip = 60;

    /// <summary>The space between the text and the edge of its background.</summary>
    static readonly Vector2 sheetMargin = new(20, 13);

    public Label uILabel = null!;

    /// <summary>The text's place if its target is not visible.</summary>
    public SceneObject fixedPosition = null!;

    /// <summary>Fades the text and its background.</summary>
    public Panel panel = null!;

    /// <summary>The arrow on the edge of the background, which points at the target.</summary>
    public Sprite tip = null!;

    readonly List<Rect> taken = [], nothing = [];

    /// <summary>How far it stands from where it would like to be, because something else is there.</summary>
    Vector2 aside;

    /// <summary>The best place when it looked last, also if it has stayed where it was.</summary>
    Vector2? better;
    double looksAgain;

    /// <summary>Where a text without a visible target stands.</summary>
    SceneObject? restsAt { get => field.Alive(); set; }

    /// <summary>The height of what hangs below the text. It must not cover the target either.</summary>
    public float RoomBelow { get; set; }

    /// <summary>True if the text stands beside its visible target, or if the player sees the world and the text belongs there.</summary>
    bool AreInPlace => targetTransform is { } target && TutorialUIFollow.PlaceOnScreen(target) is not null
                       || PlayerScreen.IsWorldInSight && targetTransform?.GetAbove<PopupWindow>() is null;

    /// <summary>True if an open menu wheel or the open map does not contain the target. The text would cover what is to be read there.</summary>
    bool IsWheelOrMapInTheWay
    {
        get
        {
            if (MapUpdater.IsOpen && targetTransform?.GetAbove<MapUpdater>() is null) return true;
            foreach (var wheel in Objects.All<UIContextWheelSerializable>())
                if (wheel.Showing && targetTransform?.GetAbove<UIContextWheelSerializable>() != wheel) return true;
            return false;
        }
    }

    /// <summary>What the text covers on the screen, or null while it is hidden.</summary>
    public Rect? Covered => uILabel.IsActive && panel.alpha > 0 ? FreePlace.Around(objectToUpdatePos.Position, 2 * HalfSheet) : null;

    Vector2 HalfSheet => uILabel.Size / 2 + sheetMargin;

    /// <summary>A backslash followed by n starts a new line.</summary>
    public void SetText(string text, int labelMaxWidth)
    {
        uILabel.lineWidth = labelMaxWidth;
        DynamicLocalizedUILabel.On(uILabel).SetTextFromTerm(text);
        uILabel.text = uILabel.text.Replace("\\n", "\n");
        panel.alpha = 0;
        tip.Enabled = false;
        aside = default;
    }

    public void SetToFixedPosition(SceneObject? overridePosition)
    {
        restsAt = overridePosition;
        objectToUpdatePos.Position = (restsAt ?? fixedPosition).Position;
    }

    public override void PointToUIObject(SceneObject targetTrans)
    {
        StopAll();
        targetTransform = targetTrans;
        indicatorSprite.Alive()?.alpha = 0;
        if (Enabled && objectToUpdatePos.IsActive) StartTrackingCoroutine();
    }

    /// <summary>While the target is not visible or does not exist, the text moves to its fixed place.</summary>
    public override IEnumerator<Wait> LerpToPos(SceneObject targetTrans)
    {
        objectToUpdatePos.LocalScale = Vector3.One;
        while (true)
        {
            if (targetTrans.IsAlive && TutorialUIFollow.PlaceOnScreen(targetTrans) is { } target) GoBeside(target, TutorialUIFollow.SizeOnScreen(targetTrans));
            else
            {
                tip.Enabled = false;
                if (AreInPlace) Settle(fixedPosition.Position, null);
            }
            yield return Wait.NextFrame;
        }
    }

    protected override void Tick()
    {
        bool stays = objectToUpdatePos.Get<UIParent>() is { Showing: true }; // while it fades, it does not move away from where it was read
        if (targetTransform is null && stays && PlayerScreen.IsWorldInSight) Settle((restsAt ?? fixedPosition).Position, null);
        panel.alpha = Math.Clamp(panel.alpha + (AreInPlace && !IsWheelOrMapInTheWay && !IsHeBusy ? Delta : -Delta) / secondsToFade, 0, 1);
        if (panel.alpha < 1) aside = default; // where it stood on another page or behind the map says nothing about the best place here
    }

    void GoBeside(Vector3 target, Vector2 size)
    {
        bool isFree = pointFromDirection == Vector3.Zero;
        var way = (isFree ? objectToUpdatePos.Position - target : pointFromDirection) with { Z = 0 };
        float far = DistanceAtEdges(size, way) + (isFree ? offsetDistance : way.Length());
        Settle(target + way.Normalised() * far, FreePlace.Around(target, size));
        TurnTipTo(target, size);
    }

    /// <summary>
    /// Moves to this place, or to the nearest one where it covers neither its target nor other parts of the screen, the player and what
    /// he is led to. On a full screen it covers buttons rather than its target.
    /// </summary>
    void Settle(Vector3 wanted, Rect? target)
    {
        var screen = FreePlace.Around(fixedPosition.GetAbove<Interface>()!.Object.Position, Interface.Size - new Vector2(2 * offsetDistance));
        var sheet = FreePlace.Around(wanted, 2 * HalfSheet);
        sheet = sheet with { Y = sheet.Y - RoomBelow, Height = sheet.Height + RoomBelow };
        aside = Find(forTutorial: false) ?? Find(forTutorial: true) ?? FreePlace.Aside(sheet, nothing, screen, default) ?? default;
        var place = wanted + new Vector3(aside, 0);
        if (panel.alpha < unseen) objectToUpdatePos.Position = place with { Z = objectToUpdatePos.Position.Z };
        else if (target is { } beside)
        {
            var middle = new Vector3(beside.Centre, 0);
            TutorialUIFollow.UpdatePointFromDirection(middle, objectToUpdatePos, place - middle, 0, speed);
        }
        else TutorialUIFollow.UpdatePosition(place, objectToUpdatePos, 0, speed);

        Vector2? Find(bool forTutorial)
        {
            StaysUncovered.Collect(taken, forTutorial);
            if (target is { } spokenOf) taken.Add(spokenOf);
            if (PlayerScreen.IsWorldInSight && Game.LocalRider is { } rider) AddWhatHeNeeds(rider);
            if (Time.RealSinceStart >= looksAgain) LookForBetter(sheet, screen, target);
            return FreePlace.Aside(sheet, taken, screen, aside, target) is { } step && step.Length() < furthest ? step : null;
        }
    }

    void LookForBetter(Rect sheet, Rect screen, Rect? target)
    {
        looksAgain = Time.RealSinceStart + secondsBetweenLooks;
        var best = FreePlace.Aside(sheet, taken, screen, default, target);
        if (best is { } now && better is { } before && Vector2.Distance(now, before) < sameStep) aside = now;
        better = best;
    }

    void AddWhatHeNeeds(Rider rider)
    {
        if (OverlayCrowd.FigureOf(rider) is { } figure) taken.Add(figure);
        SceneObject? shown = TutorialManager.Instance?.tutorialUIUnit.tutorialIndicator.targetTransform,
            targeted = rider.riderTargettingController.Alive()?.currentTargettable?.Object, goal = Objects.First<DrawNavPath>()?.Target;
        foreach (var thing in (ReadOnlySpan<SceneObject?>)[shown, targeted, goal])
            if (thing.Alive() is { } seen && !PlayerScreen.IsOnPage(seen) && TutorialUIFollow.PlaceOnScreen(seen) is { } place)
                taken.Add(FreePlace.Around(place, new(roomForThing)));
    }

    void TurnTipTo(Vector3 target, Vector2 size)
    {
        var way = (target - objectToUpdatePos.Position).AsVector2();
        var beyond = Vector2.Abs(way) - HalfSheet;
        var gap = beyond - size / 2; // measured between the edges, because the middle of a wide button above the text can lie far to the left
        var straight = Vector2.Max(Vector2.Zero, HalfSheet - new Vector2(sheetCorner));
        var along = Vector2.Clamp(way, -straight, straight);
        bool isBeside = gap.X > gap.Y;
        float missed = isBeside ? MathF.Abs(way.Y - along.Y) - size.Y / 2 : MathF.Abs(way.X - along.X) - size.X / 2;
        tip.Enabled = (beyond.X > 0 || beyond.Y > 0) && missed < 0 && MathF.Max(gap.X, gap.Y) < furthestTip; // or it would point at a neighbour
        tip.PutAt(isBeside ? along with { X = MathF.CopySign(HalfSheet.X - 2, way.X) } : along with { Y = MathF.CopySign(HalfSheet.Y - 3, way.Y) });
    }

    /// <summary>The distance between the middles of text and target at which they touch in this direction. The text never covers its target.</summary>
    float DistanceAtEdges(Vector2 targetSize, Vector3 direction)
    {
        var way = (direction with { Z = 0 }).Normalised();
        var room = HalfSheet + targetSize / 2;
        return way == Vector3.Zero ? room.Y : 1 / MathF.Max(MathF.Abs(way.X) / room.X, MathF.Abs(way.Y) / room.Y);
    }
}

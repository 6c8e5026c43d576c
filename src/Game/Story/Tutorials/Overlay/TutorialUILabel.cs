namespace PexloGames;

/// <summary>
/// The words of a tutorial. They go to what they are about, and stop beside it. On a screen that they are not about they are not in
/// the way.
/// </summary>
public sealed class TutorialUILabel : TutorialIndicator
{
    const float speed = 1400, secondsToFade = 0.2f, sheetCorner = 26;

    /// <summary>Around the words.</summary>
    static readonly Vector2 sheetMargin = new(20, 13);

    public Label uILabel = null!;

    /// <summary>Their place when they are about nothing that can be seen.</summary>
    public SceneObject fixedPosition = null!;

    /// <summary>Fades them, with all that belongs to them.</summary>
    public Panel panel = null!;

    /// <summary>On the edge of the sheet, towards the target.</summary>
    public Sprite tip = null!;

    readonly List<Rect> taken = [];

    /// <summary>They stand beside their target; else they are for a player who sees the world.</summary>
    bool AreInPlace => targetTransform is { } target && TutorialUIFollow.PlaceOnScreen(target) is not null
                       || MainSceneUIManager.IsWorldInSight && targetTransform?.GetAbove<PopupWindow>() is null;

    /// <summary>Words about something else would cover its buttons.</summary>
    bool IsWheelInTheWay
    {
        get
        {
            foreach (var wheel in Objects.All<UIContextWheelSerializable>())
                if (wheel.Showing && targetTransform?.GetAbove<UIContextWheelSerializable>() != wheel) return true;
            return false;
        }
    }

    /// <summary>Then only lessons about fights and catches matter. On a page he needs the words, and the button below them.</summary>
    static bool IsHeBusy => MainSceneUIManager.IsWorldInSight
        && Game.LocalRider?.CurrentBattleEntity.Alive()?.InCombat == true && TutorialManager.Instance?.currentTutorial is not (BattleTutorial or TamingTutorial);

    Vector2 HalfSheet => uILabel.Size / 2 + sheetMargin;

    /// <summary>A backslash with an n begins a new line.</summary>
    public void SetText(string text, int labelMaxWidth)
    {
        uILabel.lineWidth = labelMaxWidth;
        DynamicLocalizedUILabel.On(uILabel).SetTextFromTerm(text);
        uILabel.text = uILabel.text.Replace("\\n", "\n");
        (panel.alpha, tip.Enabled) = (0, false);
    }

    public void SetToFixedPosition(SceneObject? overridePosition) => objectToUpdatePos.Position = (overridePosition.Alive() ?? fixedPosition).Position;

    public override void PointToUIObject(SceneObject targetTrans)
    {
        StopAll();
        targetTransform = targetTrans;
        indicatorSprite.Alive()?.alpha = 0;
        if (Enabled && objectToUpdatePos.IsActive) StartTrackingCoroutine();
    }

    /// <summary>While the target is out of sight, or when it is gone, they go to their fixed place.</summary>
    public override IEnumerator<Wait> LerpToPos(SceneObject targetTrans)
    {
        objectToUpdatePos.LocalScale = Vector3.One;
        while (true)
        {
            if (targetTrans.IsAlive && TutorialUIFollow.PlaceOnScreen(targetTrans) is { } target) GoBeside(target, TutorialUIFollow.SizeOnScreen(targetTrans));
            else
            {
                tip.Enabled = false;
                if (AreInPlace) TutorialUIFollow.UpdatePosition(fixedPosition.Position, objectToUpdatePos, 0, speed);
            }
            yield return Wait.NextFrame;
        }
    }

    protected override void Tick() => panel.alpha = Math.Clamp(panel.alpha + (AreInPlace && !IsWheelInTheWay && !IsHeBusy ? Time.RealDelta : -Time.RealDelta) / secondsToFade, 0, 1);

    void GoBeside(Vector3 target, Vector2 size)
    {
        bool isFree = pointFromDirection == Vector3.Zero;
        float between = DistanceAtEdges(size, isFree ? objectToUpdatePos.Position - target : pointFromDirection);
        if (isFree) TutorialUIFollow.UpdatePosition(target, objectToUpdatePos, offsetDistance + between, speed);
        else TutorialUIFollow.UpdatePointFromDirection(target, objectToUpdatePos, pointFromDirection, -between, speed);
        KeepOnScreen();
        KeepOffFixedParts(FreePlace.Around(target, size));
        TurnTipTo(target, size);
    }

    void KeepOnScreen()
    {
        var most = Vector2.Max(Vector2.Zero, Interface.Size / 2 - HalfSheet - new Vector2(offsetDistance));
        var place = objectToUpdatePos.Position - fixedPosition.GetAbove<Interface>()!.Object.Position;
        var kept = new Vector3(Math.Clamp(place.X, -most.X, most.X), Math.Clamp(place.Y, -most.Y, most.Y), place.Z);
        if (kept != place) objectToUpdatePos.Position += kept - place;
    }

    void KeepOffFixedParts(Rect target)
    {
        Rect sheet = FreePlace.Around(objectToUpdatePos.Position, 2 * HalfSheet), screen = FreePlace.Around(fixedPosition.GetAbove<Interface>()!.Object.Position, Interface.Size);
        StaysUncovered.Collect(taken, forTutorial: true);
        if (FreePlace.Lift(sheet, taken, screen) == 0) return;

        taken.Add(target);
        objectToUpdatePos.Position += Vector3.UnitY * (FreePlace.Lift(sheet, taken, screen) ?? 0);
    }

    void TurnTipTo(Vector3 target, Vector2 size)
    {
        var way = (target - objectToUpdatePos.Position).AsVector2();
        var beyond = Vector2.Abs(way) - HalfSheet;
        var gap = beyond - size / 2; // from edge to edge: the middle of a wide button may lie to the left though the button is above
        var straight = Vector2.Max(Vector2.Zero, HalfSheet - new Vector2(sheetCorner));
        var along = Vector2.Clamp(way, -straight, straight);
        tip.Enabled = beyond.X > 0 || beyond.Y > 0;
        tip.PutAt(gap.X > gap.Y ? along with { X = MathF.CopySign(HalfSheet.X - 2, way.X) } : along with { Y = MathF.CopySign(HalfSheet.Y - 3, way.Y) });
    }

    /// <summary>From middle to middle when they just touch: words never cover what they are about.</summary>
    float DistanceAtEdges(Vector2 targetSize, Vector3 direction)
    {
        var way = (direction with { Z = 0 }).Normalised();
        var room = HalfSheet + targetSize / 2;
        return way == Vector3.Zero ? room.Y : 1 / MathF.Max(MathF.Abs(way.X) / room.X, MathF.Abs(way.Y) / room.Y);
    }
}

namespace PexloGames;

/// <summary>The words of a tutorial. They go to what they are about, and stop beside it.</summary>
public sealed class TutorialUILabel : TutorialIndicator
{
    const float speed = 720;

    /// <summary>Around the words.</summary>
    static readonly Vector2 sheetMargin = new(20, 13);

    public Label uILabel = null!;

    /// <summary>Their place when they are about nothing that can be seen.</summary>
    public SceneObject fixedPosition = null!;

    /// <summary>A backslash with an n begins a new line.</summary>
    public void SetText(string text, int labelMaxWidth)
    {
        uILabel.lineWidth = labelMaxWidth;
        DynamicLocalizedUILabel.On(uILabel).SetTextFromTerm(text);
        uILabel.text = uILabel.text.Replace("\\n", "\n");
    }

    public void SetToFixedPosition(SceneObject? overridePosition) => objectToUpdatePos.Position = (overridePosition.Alive() ?? fixedPosition).Position;

    public override void PointToUIObject(SceneObject targetTrans)
    {
        StopAll();
        targetTransform = targetTrans;
        indicatorSprite.Alive()?.alpha = 0;
        if (Enabled && objectToUpdatePos.IsActive) StartTrackingCoroutine();
    }

    /// <summary>What is gone leaves them where they are.</summary>
    public override IEnumerator<Wait> LerpToPos(SceneObject targetTrans)
    {
        objectToUpdatePos.LocalScale = Vector3.One;
        while (targetTrans.IsAlive)
        {
            uILabel.Object.Parent!.ActiveSelf = IsInSight(targetTrans);
            var target = TutorialUIFollow.PlaceOnScreen(targetTrans) ?? fixedPosition.Position;
            bool isFree = pointFromDirection == Vector3.Zero;
            float between = DistanceAtEdges(targetTrans, isFree ? objectToUpdatePos.Position - target : pointFromDirection);
            if (isFree) TutorialUIFollow.UpdatePosition(target, objectToUpdatePos, offsetDistance + between, speed);
            else TutorialUIFollow.UpdatePointFromDirection(target, objectToUpdatePos, pointFromDirection, -between, speed);
            KeepOnScreen();
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Pages of the menu hide the world and the buttons around it.</summary>
    static bool IsInSight(SceneObject target) =>
        target.Get<Widget>() is not null ? target.IsActive : MainSceneUIManager.Instance is not { } screens || screens.IsShowingView(ViewNames.Follow) || screens.IsShowingView(ViewNames.Main);

    void KeepOnScreen()
    {
        var most = Vector2.Max(Vector2.Zero, (Interface.Size - uILabel.Size) / 2 - sheetMargin - new Vector2(offsetDistance));
        var place = objectToUpdatePos.Position - fixedPosition.GetAbove<Interface>()!.Object.Position;
        var kept = new Vector3(Math.Clamp(place.X, -most.X, most.X), Math.Clamp(place.Y, -most.Y, most.Y), place.Z);
        if (kept != place) objectToUpdatePos.Position += kept - place;
    }

    /// <summary>From middle to middle when they just touch: words never cover what they are about.</summary>
    float DistanceAtEdges(SceneObject target, Vector3 direction)
    {
        var way = (direction with { Z = 0 }).Normalised();
        var room = (uILabel.Size + 2 * sheetMargin + (target.Get<Widget>()?.Size ?? default)) / 2;
        return MathF.Min(way.X == 0 ? float.MaxValue : room.X / MathF.Abs(way.X), way.Y == 0 ? room.Y : room.Y / MathF.Abs(way.Y));
    }
}

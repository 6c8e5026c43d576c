namespace PexloGames;

/// <summary>The words of a tutorial. They go to what they are about, and stop beside it.</summary>
public sealed class TutorialUILabel : TutorialIndicator
{
    const float speed = 720;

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
            var target = TutorialUIFollow.PlaceOnScreen(targetTrans) ?? fixedPosition.Position;
            if (pointFromDirection == Vector3.Zero) TutorialUIFollow.UpdatePosition(target, objectToUpdatePos, offsetDistance, speed);
            else
            {
                bool isNegative = pointFromDirection.X < 0 || pointFromDirection.Y < 0;
                TutorialUIFollow.UpdatePointFromDirection(target, objectToUpdatePos, pointFromDirection, isNegative ? -offsetDistance : offsetDistance, speed);
            }
            yield return Wait.NextFrame;
        }
    }
}

namespace PexloGames;

/// <summary>The results after a defeat in survival: the points and the food for them. The popup closes by itself, and then the player returns.</summary>
public sealed partial class PostSurvivalUI : PopupWindow
{
    const float slideSeconds = 0.5f, jumpPower = 15, pointsPunch = 0.5f, foodPunch = 1, pictureSeconds = 1;

    /// <summary>It is quiet after a defeat, and the same chime has opened the popup a moment ago.</summary>
    const float volumeOfGain = 0.3f;

    /// <summary>They slide in from the right and from the left.</summary>
    public SceneObject survivalUIParent = null!, foodUIParent = null!;
    public Label survivalPointsLabel = null!, foodLabel = null!;
    public Sprite survivalPointsSprite = null!, foodSprite = null!;
    public SupplyDisplayLabel? foodSupplyLabel;
    public float tweenDuration = 1;
    public Vector3 punchScale = new(0.25f);
    public float punchEulerAngle = 30;

    int currentDisplayedSurvivalPoints, currentDisplayedFoodPoints;
    Vector3 pointsHome, foodHome;
    Sequence? playing;

    public void PlaySequence(int numSurvivalPoints, int numFoodRewarded)
    {
        playing?.Kill();
        SetSurvivalPoints(0);
        SetFoodPoints(0);
        foodSupplyLabel.Alive()?.Withheld = numFoodRewarded;
        base.Show();
        survivalUIParent.LocalPosition = pointsHome + new Vector3(Interface.Size.X, 0, 0);
        foodUIParent.LocalPosition = foodHome - new Vector3(Interface.Size.X, 0, 0);

        playing = Tweens.Sequence()
            .Wait(1)
            .Append(survivalUIParent.MoveLocalTo(pointsHome, slideSeconds))
            .Join(foodUIParent.MoveLocalTo(foodHome, slideSeconds))
            .Wait(1)
            .Append(Gain(survivalPointsLabel, survivalPointsSprite, pointsPunch, numSurvivalPoints,
                Tweens.To(() => currentDisplayedSurvivalPoints, SetSurvivalPoints, numSurvivalPoints, tweenDuration, this)))
            .Wait(1)
            .Append(Gain(foodLabel, foodSprite, foodPunch, numFoodRewarded,
                Tweens.To(() => currentDisplayedFoodPoints, SetFoodPoints, numFoodRewarded, tweenDuration, this))
                .Insert(0, Tweens.To(() => currentDisplayedSurvivalPoints, SetSurvivalPoints, 0, tweenDuration, this)))
            .Do(() => foodSupplyLabel.Alive()?.Withheld = 0)
            .Wait(1)
            .Do(Hide);
    }

    public void SetSurvivalPoints(int value)
    {
        currentDisplayedSurvivalPoints = value;
        survivalPointsLabel.text = Terms.Number(value);
    }

    public void SetFoodPoints(int value)
    {
        currentDisplayedFoodPoints = value;
        foodLabel.text = Terms.Number(value);
    }

    /// <summary>If another window has ended the results early, this one closes again at once.</summary>
    public override void Show()
    {
        base.Show();
        if (playing is null) Hide();
    }

    /// <summary>Also ends the animation if another window closes the popup. The player returns in any case.</summary>
    public override void Hide()
    {
        playing?.Kill();
        playing = null;
        foodSupplyLabel.Alive()?.Withheld = 0;
        SoundManager.Instance?.ToggleResourcesIncreasingLoop(false);
        base.Hide();
    }

    protected override void OnStarted()
    {
        (pointsHome, foodHome) = (survivalUIParent.LocalPosition, foodUIParent.LocalPosition);
        base.OnStarted();
    }

    /// <summary>The animation of one number: it bounces while it counts, and once more at the end.</summary>
    Sequence Gain(Label label, Sprite picture, float punchSeconds, int jumps, Tween counting)
    {
        // Another window may have ended the last results in the middle of a swing.
        label.Place();
        label.Object.LocalScale = Vector3.One;
        picture.Object.LocalRotation = Quaternion.Identity;
        return Tweens.Sequence()
            .DoAt(0, () => SoundManager.Instance?.ToggleResourcesIncreasingLoop(true))
            .Insert(0, counting)
            .Insert(0, label.Object.JumpTo(label.Object.LocalPosition, jumpPower, jumps, tweenDuration))
            .Insert(tweenDuration, label.Object.PunchScale(punchScale, punchSeconds))
            .Insert(tweenDuration, picture.Object.PunchRotation(new(0, 0, punchEulerAngle), pictureSeconds))
            .DoAt(tweenDuration, () =>
            {
                SoundManager.Instance?.ToggleResourcesIncreasingLoop(false);
                SoundManager.Instance?.PlayOnce(SoundManager.Instance.popupOpened, volumeOfGain);
            });
    }
}

/*
 * Restyles one button according to where the player is, and lets FlipView choose between changing
 * the view and asking to go home. OnCreated measures the laid-out button once, and Restyle works
 * from those measures whenever the button is enabled or the active scene changes. Only the lift of
 * the whole object is relative, so liftedBy remembers how much of it is applied.
 */
namespace PexloGames;

/// <summary>In the base, a button that changes between the view from above and the usual one. In other areas it leads home.</summary>
public sealed class MainViewSwitcher : Component
{
    public SceneReference baseScene = new(SceneNames.BASE_SCENE);
    public string viewSprite = "eye";
    public string baseSprite = "icon_base";
    public string viewLabel = "View";
    public string baseLabel = "Base";
    public Sprite sprite = null!;
    public Label? label;

    /// <summary>The offset of the button in rooms with other players.</summary>
    public float yOffsetForEnlargedView;
    public float xOffsetForPVPForegroundSprite;

    public float baseButtonVerticalOffset = 2.4f;
    public int baseButtonWidth = 53;

    float liftedBy, xPosOriginalForegroundSprite, eyeButtonVerticalPosOriginal, foregroundSpriteOriginalWidth, backgroundSpriteOriginalWidth;

    [ByName]
    public void FlipView()
    {
        if (Game.IsPlayerAtHome)
        {
            bool isAbove = PlayerScreen.IsShowingView(ViewNames.Main);
            // Only the way up is blocked while time stands still; the way back to the usual view
            // stays open.
            if (!isAbove && Time.Scale == 0) return; // a lesson waits for something that he can only do here
            MainSceneUIManager.Instance?.ChangeView(isAbove ? ViewNames.Follow : ViewNames.Main);
        }
        else Confirmation.AskToGoHome(() => SceneLoader.PrepareAndLoadNewScene(baseScene, RoomType.Normal),
            NetworkRoomInfo.IsSurvivalRoom ? "You get food for your points when your dinosaur falls, not if you leave." : "");
    }

    protected override void OnCreated()
    {
        var place = sprite.Object.LocalPosition;
        xPosOriginalForegroundSprite = place.X;
        eyeButtonVerticalPosOriginal = place.Y;
        foregroundSpriteOriginalWidth = sprite.Size.X;
        backgroundSpriteOriginalWidth = Object.Get<Sprite>()?.Size.X ?? 0;
    }

    protected override void OnEnabled()
    {
        // Scene changes are heard only while enabled, so the call below catches up on those missed
        // before.
        HearWhileOn(Scenes.ActiveChanged, Restyle);
        Restyle(Scenes.Active, Scenes.Active);
    }

    void Restyle(Scene before, Scene active)
    {
        bool isInBase = Game.IsPlayerAtHome;
        sprite.sprite = isInBase ? viewSprite : baseSprite;
        label.Alive()?.text = isInBase ? viewLabel : baseLabel;

        bool isEnlarged = EnvironmentSceneChanger.instance is not null && NetworkRoomInfo.IsPvPRoom;
        // Starts from the measured X, so repeated calls do not add up. Y and size stay as they
        // are.
        if (isEnlarged) sprite.Object.LocalPosition = sprite.Object.LocalPosition with { X = xPosOriginalForegroundSprite + xOffsetForPVPForegroundSprite };
        else ResetSizes(isInBase);
        Lift(isEnlarged ? yOffsetForEnlargedView : 0);
    }

    void Lift(float by)
    {
        // Applies only the difference. With an offset of 30, the first call adds 30, a repeated
        // one 0, and a later Lift(0) takes 30 away.
        Object.LocalPosition += new Vector3(0, by - liftedBy, 0);
        liftedBy = by;
    }

    void ResetSizes(bool isInBase)
    {
        // The height follows the width, so the picture is always made square.
        sprite.width = sprite.height = isInBase ? foregroundSpriteOriginalWidth : baseButtonWidth;
        sprite.PutAt(new(xPosOriginalForegroundSprite, isInBase ? eyeButtonVerticalPosOriginal : baseButtonVerticalOffset));
        if (Object.Get<Sprite>() is { } background) background.width = background.height = backgroundSpriteOriginalWidth;
    }
}

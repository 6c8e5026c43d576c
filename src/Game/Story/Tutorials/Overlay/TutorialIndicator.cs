namespace PexloGames;

/// <summary>A circle of light around an object that the player should use, either in the world or on the screen.</summary>
public partial class TutorialIndicator : Component
{
    /// <summary>The radius of the circle at scale 1.</summary>
    const float circleRadius = 1.6f, roomAround = 8, corner = 20, frameWidth = 2;

    /// <summary>In interface units. A wide frame would grow over what lies beside it, such as the names of tabs.</summary>
    const float mostGrowth = 6;

    public Sprite? indicatorSprite;
    public SceneObject objectToUpdatePos = null!;

    /// <summary>A frame around the target that pulses even while the game is paused, unlike the particles.</summary>
    public Sprite? frame;

    /// <summary>Distance from the target in interface units.</summary>
    public float offsetDistance;

    Routine? lerpToPosCoroutine;

    public SceneObject? targetTransform { get => field.Alive(); protected set; }
    public ParticleSystem? emissionInstance { get => field.Alive(); private set; }
    public Vector3 pointFromDirection { get; private set; }

    /// <summary>True in films, and while he fights or tames: only lessons about that are shown then. On a menu page they are still needed.</summary>
    protected static bool IsHeBusy => PlayerScreen.IsFilmRunning
        || (PlayerScreen.IsWorldInSight && Game.LocalRider is { IsFighting: true } || PlayerScreen.IsShowingView(ViewNames.Capture))
            && TutorialManager.Instance?.currentTutorial is not (BattleTutorial or TamingTutorial);

    public void StartTracking(SceneObject targetTrans, Vector3 pointToFromDir)
    {
        pointFromDirection = pointToFromDir;
        StopTracking();
        ResetIndicatorPos();
        PointToUIObject(targetTrans);
    }

    /// <summary>Stops following the target. The circle stays in its place.</summary>
    public void StopTracking()
    {
        Stop(lerpToPosCoroutine);
        (lerpToPosCoroutine, targetTransform) = (null, null);
    }

    public virtual void PointToUIObject(SceneObject targetTrans)
    {
        StopAll();
        targetTransform = targetTrans;
        indicatorSprite.Alive()?.alpha = 0;
        if (!Enabled || !objectToUpdatePos.IsActive) return;

        SpawnCircle(targetTrans);
        StartTrackingCoroutine();
    }

    public virtual IEnumerator<Wait> LerpToPos(SceneObject targetTrans)
    {
        objectToUpdatePos.LocalScale = Vector3.One;
        while (Enabled && emissionInstance is { } circle && targetTrans.IsAlive)
        {
            var place = IsHeBusy ? null : TutorialUIFollow.PlaceOnScreen(targetTrans);
            circle.Object.ActiveSelf = place is not null;
            circle.Object.Position = targetTrans.Position;
            Frame(targetTrans, place);
            yield return Wait.NextFrame;
        }
        DestroyCurrentParticleEmission();
    }

    public void DestroyCurrentParticleEmission()
    {
        if (emissionInstance is { } circle) Objects.Destroy(circle.Object);
        emissionInstance = null;
        frame.Alive()?.Enabled = false;
    }
    public void ResetIndicatorPos() => TutorialUIFollow.ResetPosAndRot(objectToUpdatePos);

    public void StartTrackingCoroutine()
    {
        if (targetTransform is { } target) lerpToPosCoroutine = Start(LerpToPos(target));
    }

    protected override void OnEnabled()
    {
        if (targetTransform is { } target) PointToUIObject(target);
    }

    void Frame(SceneObject target, Vector3? place)
    {
        if (frame.Alive() is not { } line) return;

        line.Enabled = place is not null;
        if (place is not { } middle) return;

        var size = TutorialUIFollow.SizeOnScreen(target);
        size += new Vector2(2 * (size.X == size.Y ? MathF.Max(roomAround, RoomForKey(target, size.X / 2)) : roomAround));
        line.width = Grown(size.X);
        line.height = Grown(size.Y);
        line.round = size.X == size.Y ? size.X / 2 : corner;
        objectToUpdatePos.Position = middle with { Z = objectToUpdatePos.Position.Z };

        float Grown(float length) => MathF.Min(length, (length + mostGrowth) / line.Object.LocalScale.X);
    }

    /// <summary>How far a round frame stays away from a button, so as not to cross the key that hangs from its edge.</summary>
    static float RoomForKey(SceneObject button, float radius)
    {
        if (button.GetBelow<KeySign>()?.Object.Parent is not { IsActive: true } sign || sign.Get<Widget>() is not { } plate) return 0;

        var middle = sign.Position - button.Position;
        return new Vector2(MathF.Abs(middle.X) + plate.Size.X / 2, MathF.Abs(middle.Y) + plate.Size.Y / 2).Length() + frameWidth - radius;
    }

    /// <summary>Creates the circle: upright and as wide as the widget on the screen, flat on the ground in the world.</summary>
    void SpawnCircle(SceneObject target)
    {
        bool isOnScreen = PlayerScreen.IsOnPage(target);
        if (emissionInstance is { } old && old.Object.Layer == LayerTable.Widgets != isOnScreen) DestroyCurrentParticleEmission();
        if (emissionInstance is null)
        {
            emissionInstance = ParticleManager.Instance?.SpawnParticle(ParticleEffects.TutorialEmissionCircle, target.Position, 0);
            emissionInstance?.Object.SetParent(null);
        }
        if (emissionInstance is not { } circle || !isOnScreen) return;

        var size = TutorialUIFollow.SizeOnScreen(target) / 2 + new Vector2(roomAround);
        circle.Object.SetLayerBelow(LayerTable.Widgets);
        circle.Object.Rotation = Quaternion.Identity;
        circle.Object.LocalScale = new Vector3(size, MathF.Min(size.X, size.Y)) / circleRadius;
    }
}

namespace PexloGames;

/// <summary>Shows one object in front of a plain background while it changes. Has to be set up right after it was created.</summary>
public partial class TransformationManager : Component
{
    public bool displayFinalEffect = true;

    /// <summary>Seconds until the background fades out again.</summary>
    public float timeForFirstAction = 0.5f;
    public float fadeDuration = 0.3f;
    public Template transformationBackUIPrefab = null!;

    /// <summary>Draws the object in front of the interface.</summary>
    public Camera transformationCamera = null!;
    public Template? finalTransformationEffectPrefab;
    public SceneObject finalTransformationEffectPosition = null!;

    public Signal OnTransformationEnd { get; } = new();

    TransformationUI? transformationUI;
    int originalRenderingQueue, originalLayer;
    bool isShowing;

    Camera? previousCamera { get => field.Alive(); set; }
    SceneObject? targetObject { get => field.Alive(); set; }

    protected virtual void DisplayFirstAction() => FadeOut();

    protected virtual void FadeOut()
    {
        previousCamera?.Object.ActiveSelf = true;
        transformationUI.Alive()?.StartFadeOut(FinishTransformationDisplay);
    }

    protected virtual void FinishTransformationDisplay()
    {
        PutBack();
        if (displayFinalEffect && finalTransformationEffectPrefab is { } effect) Objects.Copy(effect, finalTransformationEffectPosition.Position);
        OnTransformationEnd.Raise();
        Objects.Destroy(Object);
    }

    protected override void OnStarted() => After(Wait.Seconds(timeForFirstAction), DisplayFirstAction);

    protected override void OnDestroyed() => PutBack();

    /// <summary>Also called if the display is interrupted, so that the player's camera always comes back.</summary>
    void PutBack()
    {
        if (!isShowing) return;

        isShowing = false;
        previousCamera?.Object.ActiveSelf = true;
        PutTargetBack();
        Objects.Destroy(transformationUI.Alive()?.Object);
    }

    void PutTargetBack()
    {
        targetObject?.ChangeRenderQueue(originalRenderingQueue, includeChildren: true);
        targetObject?.SetLayer(originalLayer, effectChildren: true);
    }
}

/*
 * Borrows an object and the screen for a short display and gives both back. After
 * SetUpTransformation, OnStarted starts a timer that leads through DisplayFirstAction and FadeOut
 * to FinishTransformationDisplay, which restores everything, raises OnTransformationEnd and
 * destroys this object. If it is destroyed earlier, OnDestroyed does the restoring.
 */
namespace PexloGames;

/// <summary>Shows one object in front of a plain background while it changes. Has to be set up right after it was created.</summary>
public class TransformationManager : Component
{
    /// <summary>Higher than that of everything else.</summary>
    public const int RENDER_QUEUE_TARGET = 6000;

    const string specialLayer = "SpecialCamera";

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
    /// <summary>
    /// These belong to the current target alone; each call of Remember overwrites them.
    /// </summary>
    int originalRenderingQueue, originalLayer;
    /// <summary>
    /// True from set-up until PutBack has run, so that its second call, from OnDestroyed after a
    /// normal end, does nothing.
    /// </summary>
    bool isShowing;

    /// <summary>
    /// Reads as null once the camera is destroyed, so the restoring steps skip it.
    /// </summary>
    Camera? previousCamera { get => field.Alive(); set; }
    SceneObject? targetObject { get => field.Alive(); set; }

    public virtual void SetUpTransformation(Camera previousCamera, SceneObject targetObject, bool displayFinalEffect)
    {
        (this.displayFinalEffect, this.previousCamera, this.targetObject, isShowing) = (displayFinalEffect, previousCamera, targetObject, true);
        (transformationCamera.Object.Position, transformationCamera.Object.Rotation) = (previousCamera.Object.Position, previousCamera.Object.Rotation);
        // Has to come before ActivateObject, which changes both values; otherwise the object would
        // later be "restored" to queue 6000 and the special layer.
        Remember(targetObject);
        ActivateObject(targetObject, RENDER_QUEUE_TARGET);

        transformationUI = Interface.AddChild(Interface.Main!.Object, transformationBackUIPrefab).Get<TransformationUI>()!;
        transformationUI.backgroundTweener.duration = fadeDuration;
        transformationUI.StartFadeIn(DeactivatePreviousCamera);
        // Stays on during the fade, so that the scene remains visible until the background covers
        // it.
        previousCamera.Object.ActiveSelf = true;
    }

    /// <summary>Restores the current object and takes another one.</summary>
    public void ChangeTargetObject(SceneObject targetObject)
    {
        PutTargetBack();
        this.targetObject = targetObject;
        Remember(targetObject);
    }

    public static void ActivateObject(SceneObject thing, int renderQueue)
    {
        thing.ActiveSelf = true;
        thing.ChangeRenderQueue(renderQueue, includeChildren: true);
        thing.SetLayer(specialLayer, effectChildren: true);
    }

    /// <summary>
    /// An override has to lead to FadeOut in the end, since that starts the way to the normal
    /// finish.
    /// </summary>
    protected virtual void DisplayFirstAction() => FadeOut();

    protected virtual void FadeOut()
    {
        // On again before the background becomes transparent, so that the scene is there behind
        // it.
        previousCamera?.Object.ActiveSelf = true;
        transformationUI.Alive()?.StartFadeOut(FinishTransformationDisplay);
    }

    protected virtual void FinishTransformationDisplay()
    {
        // Comes before the signal, so that listeners find the camera and the object already
        // restored.
        PutBack();
        if (displayFinalEffect && finalTransformationEffectPrefab is { } effect) Objects.Copy(effect, finalTransformationEffectPosition.Position);
        OnTransformationEnd.Raise();
        Objects.Destroy(Object);
    }

    /// <summary>
    /// Counts from the start, not from the end of the fade: with 0.5 and 0.3 seconds, the
    /// background is complete for about 0.2 seconds.
    /// </summary>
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
        // The root's stored queue and layer are applied to its children too.
        targetObject?.ChangeRenderQueue(originalRenderingQueue, includeChildren: true);
        targetObject?.SetLayer(originalLayer, effectChildren: true);
    }

    void DeactivatePreviousCamera() => previousCamera?.Object.ActiveSelf = false;

    void Remember(SceneObject thing) => (originalRenderingQueue, originalLayer) = (thing.GetRenderQueue(), thing.Layer);
}

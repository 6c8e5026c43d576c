/*
 * Starts the display of a transformation and can exchange the object shown. The object gets a high
 * render queue and a special layer, and the display camera takes over the pose of the previous
 * one, which goes off only when the background has faded in. Remember keeps the values that
 * PutTargetBack applies later.
 */
namespace PexloGames;

public partial class TransformationManager
{
    /// <summary>Higher than that of everything else.</summary>
    public const int RENDER_QUEUE_TARGET = 6000;

    const string specialLayer = "SpecialCamera";

    public virtual void SetUpTransformation(Camera previousCamera, SceneObject targetObject, bool displayFinalEffect)
    {
        (this.displayFinalEffect, this.previousCamera, this.targetObject, isShowing) = (displayFinalEffect, previousCamera, targetObject, true);
        (transformationCamera.Object.Position, transformationCamera.Object.Rotation) = (previousCamera.Object.Position, previousCamera.Object.Rotation);
        Remember(targetObject);
        ActivateObject(targetObject, RENDER_QUEUE_TARGET);

        transformationUI = Interface.AddChild(Interface.Main!.Object, transformationBackUIPrefab).Get<TransformationUI>()!;
        transformationUI.backgroundTweener.duration = fadeDuration;
        transformationUI.StartFadeIn(DeactivatePreviousCamera);
        previousCamera.Object.ActiveSelf = true;
    }

    /// <summary>Restores the current object and takes another one.</summary>
    public void ChangeTargetObject(SceneObject targetObject)
    {
        // Has to run before the field and the stored values are replaced, because it restores the
        // old object from them.
        PutTargetBack();
        this.targetObject = targetObject;
        // Only stores the new object's values. ActivateObject has to come after this, or the
        // changed values would be stored.
        Remember(targetObject);
    }

    public static void ActivateObject(SceneObject thing, int renderQueue)
    {
        thing.ActiveSelf = true;
        thing.ChangeRenderQueue(renderQueue, includeChildren: true);
        thing.SetLayer(specialLayer, effectChildren: true);
    }

    void DeactivatePreviousCamera() => previousCamera?.Object.ActiveSelf = false;

    void Remember(SceneObject thing) => (originalRenderingQueue, originalLayer) = (thing.GetRenderQueue(), thing.Layer);
}

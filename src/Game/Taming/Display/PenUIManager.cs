/*
 * Creates the pen's popups on first use and hangs timers over dinosaurs. Both popup properties
 * keep their instance and spawn another once it is no longer alive. Spawn gives null while there
 * is no UIFramework, so callers must expect null and can simply ask again later.
 */
namespace PexloGames;

/// <summary>Opens the dialogs about dinosaurs in the holding pen.</summary>
public sealed class PenUIManager : Component
{
    const string overlayPath = "Habitat/UI-PenTimerOverlay";

    public SystemDialogPopup? SellDinoPopupInstance => field.Alive() ?? (field = Spawn(framework => framework.sellDinoPopup));
    public MoveCapturedDinoMenuManager? MoveDinoManager =>
        field.Alive() ?? (field = Spawn(framework => framework.moveDinoPopup)?.Object.GetBelow<MoveCapturedDinoMenuManager>(alsoInactive: true));

    /// <summary>Shows over a dinosaur how long it stays.</summary>
    public static SceneObject? ShowTimeOver(Dino dino, TimeDelay wait)
    {
        if (MainSceneUIManager.Instance?.uiOverlayDisplayer is not { } displayer) return null;

        // The timer follows contextWheelNode if that is alive, or else the dinosaur's own object.
        var timer = displayer.SpawnUIOverlayForTransform(dino.contextWheelNode.Alive() ?? dino.Object, Assets.Template(overlayPath)!, null, 0);
        timer.Object.GetBelow<TimeDelayUI>(alsoInactive: true)!.SetTimeDelay(wait);
        return timer.Object;
    }

    /// <summary>
    /// Without a PenManager at this moment, nothing is assigned.
    /// </summary>
    protected override void OnStarted() => PenManager.Instance?.penUIManager = this;

    static SystemDialogPopup? Spawn(Func<UIFramework, Template> which) =>
        UIFramework.Instance is { } framework ? framework.SpawnDialogPopup(which(framework)) : null;
}

/*
 * Spawns each dialog when it is first asked for and keeps it for later calls. If the dialog has
 * been destroyed, or there was no UIFramework yet, the next call tries again. PenManager learns of
 * this object when it starts.
 */
namespace PexloGames;

/// <summary>Opens the dialogs about dinosaurs in the holding pen.</summary>
public sealed class PenUIManager : Component
{
    public SystemDialogPopup? SellDinoPopupInstance => field.Alive() ?? (field = Spawn(framework => framework.sellDinoPopup));
    public MoveCapturedDinoMenuManager? MoveDinoManager =>
        field.Alive() ?? (field = Spawn(framework => framework.moveDinoPopup)?.Object.GetBelow<MoveCapturedDinoMenuManager>(alsoInactive: true));

    protected override void OnStarted() => PenManager.Instance?.penUIManager = this;

    static SystemDialogPopup? Spawn(Func<UIFramework, Template> which) =>
        UIFramework.Instance is { } framework ? framework.SpawnDialogPopup(which(framework)) : null;
}

namespace PexloGames;

/// <summary>Brings groups of widgets onto the screen and away again, one after the other, also while the game is paused.</summary>
[Unfinished("widgets appear and go at once; toasts do not show")]
[Order(Created = -70)]
public sealed class UIFramework : Component
{
    /// <summary>How long a group waits before its first widget comes.</summary>
    public const float standardMoveInDelay = 0.25f;

    static readonly PerGame<UIFramework?> instance = new(() => null);

    public SceneObject uiRoot = null!;
    public Camera? uiCamera;
    public float tweenDuration = 0.2f;
    public float popDelay = 0.05f;

    /// <summary>Dialogs for <see cref="SpawnDialogPopup"/>.</summary>
    public Template systemConfirmPopup = null!, feedbackSystemAlertPopup = null!, sellDinoPopup = null!, moveDinoPopup = null!, craftItemPopup = null!;

    public static UIFramework? Instance => instance.Value.Alive();

    /// <summary>The dialog that was opened last, while it exists.</summary>
    public SystemDialogPopup? currentlySpawnedSystemDialogue { get => field.Alive(); private set; }

    public bool Show(SceneObject uiObject, IReadOnlyList<SceneObject>? ignoreChildren = null) => uiObject.ActiveSelf = true;
    public bool Hide(SceneObject uiObject, IReadOnlyList<SceneObject>? ignoreChildren = null) => uiObject.ActiveSelf = false;
    public bool MoveIn(SceneObject uiObject) => Show(uiObject);
    public bool MoveOut(SceneObject uiObject) => Hide(uiObject);

    public void ActivateChildren(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null) { }
    public void DeactivateChildren(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null) { }
    public void DeactivateChildrenForced(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null) { }
    public void DeactivateGroup(IReadOnlyList<SceneObject> uiGroup) { }
    public void DeactivateUIParents(IReadOnlyList<UIParent> uiParents) { }
    public void ToggleButtonActivity(SceneObject buttonParent, bool active) { }

    public Routine? MoveInChildren(SceneObject? parent, float delay = standardMoveInDelay, IReadOnlyList<SceneObject>? ignoreChildren = null, bool instant = false) => null;
    public void MoveInGroup(IReadOnlyList<SceneObject> uiGroup, float delay = standardMoveInDelay, IReadOnlyList<SceneObject>? ignoreChildren = null) { }
    public Routine? MoveOutChildren(SceneObject? parent, IReadOnlyList<SceneObject>? ignoreChildren = null) => null;
    public Routine? MoveOutChildrenNoDelay(SceneObject? parent, IReadOnlyList<SceneObject>? ignoreChildren = null) => null;
    public void MoveOutGroup(IReadOnlyList<SceneObject> uiGroup, IReadOnlyList<SceneObject>? ignoreChildren = null) { }

    /// <summary>All that is hidden before <see cref="EndHide"/> leaves in one common order.</summary>
    public void StartHide() { }
    public void EndHide() { }

    /// <summary>A short message that leaves by itself. While one shows, others are dropped.</summary>
    public void ShowInfo(string textValue) { }
    public void ShowInfo(string paramName, string paramValue, string infoTerm) { }
    public void ShowInfo(IReadOnlyList<TermParameter> paramValues, string infoTerm) { }

    /// <summary>Opens a dialog. The caller then gives it its texts and answers.</summary>
    public SystemDialogPopup? SpawnDialogPopup(Template popup) => null;

    public void DisableButtonForSeconds(Button button, float disableTime) { }

    protected override void OnCreated() => instance.Value = Instance ?? this;
}

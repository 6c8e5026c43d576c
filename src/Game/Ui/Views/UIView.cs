namespace PexloGames;

/// <summary>One full-screen state: the groups that show in it, the camera behind them, and how the player moves meanwhile.</summary>
[Unfinished("nothing is shown yet")]
public class UIView : Component
{
    public UIParent[] uiParents = [];
    public Camera? viewCamera;
    public SceneObject[] sceneObjectsToHide = [], sceneObjectsToShow = [];

    public event Action? OnViewShown, OnViewHide;

    public bool Showing { get; private set; }

    public virtual void ShowView(UIView? prevView) => Show();
    public virtual void HideView(UIView? newView, IReadOnlyList<UIParent>? otherParentsToIgnore) => Hide(otherParentsToIgnore);
    public virtual void ShowViewFromPopup(IReadOnlyList<UIParent> parentsShownWithPopup) => Show();
    public virtual void HideViewFromPopup(IReadOnlyList<UIParent> ignoreParents) => Hide(ignoreParents);
    public virtual void ShowUIParents(IReadOnlyList<UIParent>? ignoreTransforms) { }

    public virtual void Show()
    {
        Showing = true;
        OnViewShown?.Invoke();
    }

    public virtual void Hide(IReadOnlyList<UIParent>? parentsToIgnore)
    {
        Showing = false;
        OnViewHide?.Invoke();
    }

    public void HideParents(IReadOnlyList<UIParent>? parentsToIgnore) { }
    public void ExecuteHide() => Hide(null);
    public void AddParentsToView(IReadOnlyList<UIParent> extraParents) { }
    public void RemoveParentsFromView(IReadOnlyList<UIParent> parentsToRemove) { }
    public void SetCameraState() { }
}

namespace PexloGames;

/// <summary>A window with several pages, which its owner shows and hides as a whole.</summary>
[Unfinished("nothing shows yet")]
public class TabUI : Component
{
    public SceneObject[] tabs = [];
    public SceneObject? tabSwitcherParent;
    public Button[] tabSwitchButtons = [];

    /// <summary>The page before and the one from now on.</summary>
    public event Action<int, int>? TabSwitched;

    /// <summary>-1 is none.</summary>
    public int currentTabIndex { get; private set; }

    public bool Showing { get; private set; }

    public void Show(bool canShowTabSwitchButtons) => Showing = true;
    public void Hide() => Showing = false;
    public void HideNoDelay() => Showing = false;
    public void ShowTab(int tabNum) => TabSwitched?.Invoke(currentTabIndex, tabNum);
    public void ChangeTabWhileHidden(int tabNum) => currentTabIndex = tabNum;

    protected virtual void ShowChildren(bool canShowTabSwitchButtons) { }
    protected virtual void HideChildren() { }
    protected virtual void ShowTabChildren(int tabNum) { }
    protected virtual void HideTabChildren(int tabNum) { }

    protected override void OnCreated() { }
    protected override void OnStarted() { }
}

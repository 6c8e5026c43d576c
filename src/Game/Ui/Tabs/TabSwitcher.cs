namespace PexloGames;

/// <summary>One page and the button that leads to it.</summary>
[ContentRecord]
public sealed class TabInfo
{
    public Button tabButton = null!;
    public SceneObject tabContent = null!;
}

/// <summary>Several pages in one place, with a button for each.</summary>
[Unfinished("pages do not change yet")]
public class TabSwitcher : Component
{
    public TabInfo[] tabs = [];

    /// <summary>Its children are the buttons. Without one it is the child "Buttons".</summary>
    public SceneObject? buttonParent;

    public event Action<int>? TabSwitched;

    public int CurrentTabIndex { get; private set; }

    public void Initialize() { }
    public void Show() { }
    public void GoToTab(int tabNum) => TabSwitched?.Invoke(tabNum);
    [ByName] public void TryChangeTab(int tabNum) { }
    public void ChangeTabIndex(int newIndex) => CurrentTabIndex = newIndex;

    protected virtual void ShowChildren() { }
    protected virtual void HideChildren() { }
    public virtual void ChangeTab(int tabNum) { }
    public virtual void ShowTabContent(int tabNum) { }
    public virtual void HideTabContent(int tabNum) { }

    protected override void OnCreated() { }
}

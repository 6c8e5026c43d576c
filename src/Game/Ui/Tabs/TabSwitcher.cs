namespace PexloGames;

/// <summary>A page and its tab.</summary>
[ContentRecord]
public sealed class TabInfo
{
    public Button tabButton = null!;
    public SceneObject tabContent = null!;
}

/// <summary>Several pages in one place, with a tab for each. The first one is selected whenever the object appears.</summary>
public partial class TabSwitcher : Component
{
    public TabInfo[] tabs = [];

    /// <summary>The parent of the tabs. If it is not set, the child "Buttons" is used.</summary>
    public SceneObject? buttonParent;

    Routine? movingButtons;
    bool isInitialized;

    public Signal<int> TabSwitched { get; } = new();

    public int CurrentTabIndex { get; private set; }

    /// <summary>Owners that use it before it appears have to call this themselves.</summary>
    public void Initialize()
    {
        if (isInitialized) return;

        isInitialized = true;
        Object.ActiveSelf = true;
        buttonParent = buttonParent.Alive() ?? Object.Find("Buttons");
        for (int i = 0; i < tabs.Length; i++)
        {
            int index = i;
            UIFramework.Instance?.DeactivateChildren(tabs[i].tabContent);
            tabs[i].tabButton.Clicks.Add(() => TryChangeTab(index));
        }
    }

    public void Show()
    {
        if (!isInitialized)
        {
            Initialize();
            return;
        }
        Object.ActiveSelf = true;
        ShowChildren();
    }

    /// <summary>Called when a page is asked for, also if it is open already.</summary>
    partial void OnAsked(int tabNum);

    /// <summary>Selects a page without a click.</summary>
    public void GoToTab(int tabNum)
    {
        Initialize();
        HideTabContent(CurrentTabIndex);
        ChangeTab(tabNum);
        CurrentTabIndex = tabNum;
        TabSwitched.Raise(tabNum);
    }

    /// <summary>Selects a page unless it is open already.</summary>
    [ByName]
    public void TryChangeTab(int tabNum)
    {
        Initialize();
        OnAsked(tabNum);
        if (tabNum != CurrentTabIndex || !Array.Exists(tabs, static tab => tab.tabContent.ActiveSelf)) ChangeTab(tabNum);
    }

    public virtual void ShowChildren()
    {
        UIFramework.Instance?.Stop(movingButtons);
        movingButtons = UIFramework.Instance?.MoveInChildren(buttonParent);
        if (Content(CurrentTabIndex) is { } page) UIFramework.Instance?.MoveInChildren(page);
        MarkChosen(); // buttons that were hidden have missed the last change
    }

    public virtual void ChangeTab(int tabNum)
    {
        SoundManager.Instance?.PlayForwardButton();
        if (tabNum != CurrentTabIndex) HideTabContent(CurrentTabIndex);
        CurrentTabIndex = tabNum;
        MarkChosen();
        ShowTabContent(tabNum);
        TabSwitched.Raise(tabNum);
    }

    public virtual void ShowTabContent(int tabNum)
    {
        CurrentTabIndex = tabNum;
        if (Content(tabNum) is not { } page) return;

        UIFramework.Instance?.MoveInChildren(page);
        page.ActiveSelf = true;
        page.GetAbove<ScrollView>()?.ResetPosition();
    }

    public virtual void HideTabContent(int tabNum)
    {
        if (Content(tabNum) is not { } page) return;

        if (page.IsActive) UIFramework.Instance?.MoveOutChildren(page);
        else UIFramework.Instance?.DeactivateChildrenForced(page);
        page.ActiveSelf = false;
    }

    protected override void OnCreated() => Initialize();

    protected override void OnEnabled()
    {
        if (Object.Get<DontDisable>() is null) Show();
    }

    protected override void OnDisabled()
    {
        if (UIFramework.Instance is null) return;

        if (!App.IsQuitting) HideTabContent(CurrentTabIndex);
        CurrentTabIndex = 0;
    }

    SceneObject? Content(int tab) => tab >= 0 && tab < tabs.Length ? tabs[tab].tabContent.Alive() : null;

    void MarkChosen()
    {
        for (int i = 0; i < tabs.Length; i++) Mark(tabs[i].tabButton, isChosen: i == CurrentTabIndex);
    }

    /// <summary>The selected tab and locked ones cannot be clicked. All but the selected one are grey.</summary>
    static void Mark(Button button, bool isChosen)
    {
        button.Collider.Enabled = !isChosen && button.Enabled;
        button.Object.Get<ToggleEffectEventEmitter>()?.OnClickSetState(isChosen);
        button.Object.GetBelow<IconEffectGrayscale>()?.SetActive(!isChosen, false);
    }
}

namespace PexloGames;

/// <summary>A page of the shop, on the tab that opens it. One page is open at a time. It is filled when it opens for the first time.</summary>
public abstract class Store : Component
{
    static readonly PerGame<Store?> open = new(() => null);

    public ShopTemplateDictionary templates = new();

    /// <summary>The page appears below it.</summary>
    public SortAllThings sorter = null!;
    public Template groupPrefab = null!;

    /// <summary>Glitters on the tab while the page is open.</summary>
    public SceneObject? buttonParticle;

    /// <summary>Pictures on the tab, grey while another page is open.</summary>
    public List<IconEffectGrayscale> greyScaleEffects = [];
    public OpenShopButton openShopButton = null!;

    public event Action<Store>? OnBuild, OnHide;

    public static Store? currentOpen { get => open.Value.Alive(); protected set => open.Value = value; }

    /// <summary>The page, once it was made.</summary>
    public SceneObject? parent { get => field.Alive(); protected set; }

    /// <summary>The goods stand there.</summary>
    protected SceneObject Shelf => parent!.GetBelow<Grid>(alsoInactive: true)!.Object;

    public abstract void Build();
    public abstract void Hide();

    /// <summary>Makes this the open page. True if it is new and has to be filled.</summary>
    public virtual bool Check()
    {
        if (currentOpen == this && parent is { Children.Count: > 0 }) return false;

        if (currentOpen is { } other && other != this) other.Hide();
        currentOpen = this;
        if (parent is { } page)
        {
            page.ActiveSelf = true;
            sorter.ResetScrolls();
            return false;
        }
        parent = Interface.AddChild(sorter.Object, groupPrefab);
        return true;
    }

    /// <summary>Throws the page away. If it is open, it is made anew.</summary>
    [ByName]
    public void Negate()
    {
        Objects.Destroy(parent);
        parent = null;
        if (currentOpen != this) return;

        currentOpen = null;
        Build();
    }

    /// <summary>The lists begin at their top again, so many seconds later.</summary>
    [ByName] public void Set(float after, int amount) => After(Wait.Seconds(after), sorter.ResetScrolls);

    /// <summary>The tab shows whether its page is the open one.</summary>
    public void RefreshTab(Store currentPage)
    {
        bool isOpen = currentPage == this;
        foreach (var icon in greyScaleEffects) icon.SetActive(!isOpen, isImmediate: true);
        Object.Get<SubMenuTabButton>()?.SetActive(isOpen);
    }

    [ByName] public void DisableButtons() => ToggleButtons(false);
    [ByName] public void EnableButtons() => ToggleButtons(true);
    [ByName] public void DisableOpenShopButton() => openShopButton.Disable();
    [ByName] public void EnableOpenShopButton() => openShopButton.Enable();

    protected void TellBuild() => OnBuild?.Invoke(this);
    protected void TellHide() => OnHide?.Invoke(this);

    void ToggleButtons(bool clickable)
    {
        foreach (var button in sorter.Object.GetAllBelow<Button>()) button.ToggleClickability(clickable);
    }
}

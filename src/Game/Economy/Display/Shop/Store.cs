namespace PexloGames;

/// <summary>
/// A page of the shop. The component belongs to the tab that opens it. The page is built when it opens for the first time, and only
/// one page is open at a time.
/// </summary>
public abstract partial class Store : Component
{
    static readonly PerGame<Store?> open = new(() => null);

    public ShopTemplateDictionary templates = new();

    /// <summary>The parent of the page.</summary>
    public SortAllThings sorter = null!;
    public Template groupPrefab = null!;

    /// <summary>Particles on the tab while its page is open.</summary>
    public SceneObject? buttonParticle;

    /// <summary>Pictures on the tab, which are grey while its page is closed.</summary>
    public List<IconEffectGrayscale> greyScaleEffects = [];
    public OpenShopButton openShopButton = null!;

    public Signal<Store> OnBuild { get; } = new();
    public Signal<Store> OnHide { get; } = new();

    public static Store? currentOpen { get => open.Value.Alive(); protected set => open.Value = value; }

    /// <summary>The page, or null before it was built.</summary>
    public SceneObject? parent { get => field.Alive(); protected set; }

    /// <summary>The parent of the goods on the page.</summary>
    protected SceneObject Shelf => parent!.GetBelow<Grid>(alsoInactive: true)!.Object;

    public abstract void Build();
    public abstract void Hide();

    /// <summary>Makes this the open page. Returns true if the page was just created and has to be filled.</summary>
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

    /// <summary>Updates the tab's look, which depends on whether its page is open.</summary>
    public void RefreshTab(Store currentPage)
    {
        bool isOpen = currentPage == this;
        foreach (var icon in greyScaleEffects) icon.SetActive(!isOpen, isImmediate: true);
        Object.Get<SubMenuTabButton>()?.SetActive(isOpen);
    }

    protected void TellBuild() => OnBuild.Raise(this);
    protected void TellHide() => OnHide.Raise(this);
}

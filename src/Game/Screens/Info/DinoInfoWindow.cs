namespace PexloGames;

/// <summary>The information window of a dinosaur, with tabs for its description, its evolution and its abilities.</summary>
public sealed partial class DinoInfoWindow : Component
{
    static readonly PerGame<DinoInfoWindow?> live = new(() => null);

    PopupWindow popupWindow = null!;
    TabUI tabUI = null!;
    DinoBioUI bioUI = null!;
    EvolvePopupUI? evolveUI;

    public static DinoInfoWindow? instance => live.Value.Alive();

    public static void ShowWindow(Dino dino, DinoInfoTabs tab, bool isOwned) => instance?.Open(dino, tab, isOwned);

    [ByName] public void HideExposed() => popupWindow.Hide();

    protected override void OnCreated()
    {
        live.Value = this;
        popupWindow = Object.Get<PopupWindow>()!;
        tabUI = Object.Get<TabUI>()!;
        bioUI = Object.Get<DinoBioUI>()!;
        evolveUI = Object.Get<EvolvePopupUI>();
    }

    void Open(Dino dino, DinoInfoTabs tab, bool isOwned)
    {
        tabUI.ShowTab((int)tab);
        popupWindow.Show();
        Hear(popupWindow.Closed, Leave);
        if (dino.dinoBlueprint is PlayerDino own) evolveUI.Alive()?.Initialise(own);
        if (dino.battleEntity is { IsInitialised: false } fighter && dino.dinoBlueprint is { } record) fighter.Initialize(record, dino, null);
        bioUI.Setup(dino);
        tabUI.tabSwitchButtons[(int)DinoInfoTabs.Evolution].Enabled = isOwned;
        if (dino.battleEntity is { } shown) Object.GetBelow<UIAbilityWindow>(alsoInactive: true)?.SetTarget(shown, isOwned);
    }

    /// <summary>Only when it is closed for good: a question that covers it leaves it the dinosaur that it shows.</summary>
    void Leave()
    {
        tabUI.HideNoDelay();
        DinoIndexViewParent.instance?.RefreshDinoPreview();
    }
}

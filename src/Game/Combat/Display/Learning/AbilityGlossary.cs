/*
 * Builds one tab for each class when it is first shown, then fills a single page from the class of
 * the selected tab. Tabs and ability buttons keep a reference to this glossary and call back into
 * it: a tab through SetTab, which refills the page, and an ability button through
 * SetActiveAbilityButton, which only moves the highlight and refills the inspector.
 */
namespace PexloGames;

/// <summary>The glossary of all classes with their abilities and dinosaurs. It opens on the page that was shown last.</summary>
public sealed class AbilityGlossary : UIParent
{
    public DinoClass[] dinoClasses = [];
    public SceneObject tabButtonsGrid = null!;
    public Template tabButtonPrefab = null!;

    public Sprite classIcon = null!;
    public Label classNameLabel = null!, classDescriptionLabel = null!;
    public AbilityInfoButton[] activeAbilityButtons = [], passiveAbilityButtons = [];
    public AbilityColours abilityColours = null!;
    public AbilityInspector abilityInspector = null!;

    public Grid dinoGrid = null!;
    public Template dinoIconPrefab = null!;

    readonly List<AbilityClassTab> tabs = [];

    int selectedTab;

    DinoClass selectedClass => dinoClasses[selectedTab];

    public override void ShowChildren()
    {
        base.ShowChildren();
        // Made once, because a second run would add the same tabs again to the grid and the list.
        if (tabs.Count == 0) MakeTabs();
        SetTab(selectedTab);
    }

    public void SetTab(int tabNum)
    {
        selectedTab = tabNum;
        for (int i = 0; i < tabs.Count; i++) tabs[i].SetSelected(i == tabNum);
        classIcon.sprite = selectedClass.genusSprite;
        classNameLabel.text = Terms.Say(NameOf(selectedClass));
        classDescriptionLabel.text = Terms.Say(selectedClass.GetDescription());
        // The buttons set the count, so the class needs at least as many Spells as there are
        // buttons; further ones are not shown.
        for (int i = 0; i < activeAbilityButtons.Length; i++) activeAbilityButtons[i].SetAbility(selectedClass.Spells[i], this);
        for (int i = 0; i < passiveAbilityButtons.Length; i++) passiveAbilityButtons[i].SetAbility(selectedClass.Talents[i], this);
        // Comes after the buttons are filled, because it reads AbilityToShow. It needs at least
        // one active button.
        SetActiveAbilityButton(activeAbilityButtons[0]);
        SpawnDinoIcons();
    }

    public void SetActiveAbilityButton(AbilityInfoButton chosen)
    {
        foreach (var button in activeAbilityButtons) button.SetSelected(button == chosen, abilityColours);
        foreach (var button in passiveAbilityButtons) button.SetSelected(button == chosen, abilityColours);
        abilityInspector.SetAbility(chosen.AbilityToShow, abilityColours);
    }

    /// <summary>
    /// Keeps what follows the last slash: "a/b/Rex" gives "Rex". Without a slash LastIndexOf
    /// returns -1, so the slice starts at 0 and keeps the whole name.
    /// </summary>
    internal static string NameOf(DinoClass dinoClass) => dinoClass.AssetName[(dinoClass.AssetName.LastIndexOf('/') + 1)..];

    void MakeTabs()
    {
        for (int i = 0; i < dinoClasses.Length; i++)
        {
            var tab = Interface.AddChild(tabButtonsGrid, tabButtonPrefab).Get<AbilityClassTab>()!;
            tab.Set(this, i, dinoClasses[i]);
            tabs.Add(tab);
        }
    }

    /// <summary>
    /// Empties the grid from its end before filling it. The loop ends only because DestroyNow takes
    /// the child out of Children at once.
    /// </summary>
    void SpawnDinoIcons()
    {
        while (dinoGrid.Object.Children.Count > 0) Objects.DestroyNow(dinoGrid.Object.Children[^1]);
        foreach (var kind in CharacterDataContainer.allDinosList)
            if (kind.dinoClass == selectedClass) Interface.AddChild(dinoGrid.Object, dinoIconPrefab).Get<DinoIcon>()!.Initialise(kind);
        dinoGrid.Reposition();
    }
}

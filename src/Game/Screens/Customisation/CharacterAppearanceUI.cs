using static PexloGames.AppearanceDatabaseSO;

namespace PexloGames;

/// <summary>
/// The interface in which players choose the look of their character. A model shows every choice at once. The player can try on
/// options that he does not own, but has to buy them to keep them. It is used for new players and for later changes.
/// </summary>
public sealed partial class CharacterAppearanceUI : Component
{
    const int HAIR_STYLE_TAB_INDEX = 0, HAIR_COLOUR_TAB_INDEX = 1, SKINTONE_TAB_INDEX = 2, OUTFIT_TAB_INDEX = 3, COMPANION_TAB_INDEX = 4;
    const string startSceneName = "Start";

    public CharacterAppearanceSO defaultMale = null!, defaultFemale = null!;
    public AppearanceDatabaseSO styleDB = null!;
    public Template hairStyleButtonPrefab = null!, hairColorButtonPrefab = null!, skinButtonPrefab = null!, outfitButtonPrefab = null!,
        companionButtonPrefab = null!;
    public Grid hairStyleContentGrid = null!, hairColorContentGrid = null!, skinContentGrid = null!, outfitContentGrid = null!, companionContentGrid = null!;
    public TabSwitcher tabSwitcher = null!;

    /// <summary>The stands of the character and of the companion.</summary>
    public ModelTurntable dummyPivot = null!, companionPivot = null!;
    public SceneObject companionTabPivot = null!;
    public SceneObject genderSwitcher = null!;
    public Button maleButton = null!, femaleButton = null!;

    /// <summary>The small models on the tabs, in the order of the tabs.</summary>
    public List<CharacterAppearance> maleTabAvatars = [], femaleTabAvatars = [];
    public Button ConfirmChangesButton = null!, GemUnlockButton = null!;
    public SceneObject lockedBannerGO = null!;
    public NameUIInputRandomizer nameRandomizer = null!;
    public List<Template> companionPrefabs = [];

    /// <summary>The model on the companion tab while the player has chosen none.</summary>
    public Template? defaultTabCompanion;
    public Label companionBuffText = null!;

    /// <summary>Shown only to new players.</summary>
    public SceneObject? startScreenSpritesParent, startScreenBG;

    /// <summary>Raised when the interface is ready.</summary>
    public Signal OnInitialized { get; } = new();

    CharacterAppearanceData? currentCharacterAppearance;

    /// <summary>The model of the character. Its look is the result of all choices.</summary>
    public CharacterAppearance target { get => field.Alive()!; private set; } = null!;

    public bool initialized { get; private set; }

    public static bool InStartScene => Scenes.Active.Name == startSceneName;

    public void ShowFirstTab() => tabSwitcher.TryChangeTab(HAIR_STYLE_TAB_INDEX);
    public void HideGenderButtons() => genderSwitcher.ActiveSelf = false;

    /// <summary>Begins with the given look.</summary>
    public void SetTargetCharacter(CharacterAppearanceData currentCharacterAppearanceData)
    {
        currentCharacterAppearance = new(currentCharacterAppearanceData);
        SetGender(currentCharacterAppearanceData.gender);
        target.ChangeCharacterAppearance(currentCharacterAppearanceData);
        InitialiseStartingChoices();
        RefreshContent(tabSwitcher.CurrentTabIndex);
    }

    protected override void OnCreated()
    {
        foreach (var avatar in maleTabAvatars.Concat(femaleTabAvatars)) ApplyClipModelStuff(avatar.Object); // not seen before they are dressed
    }

    protected override void OnStarted()
    {
        if (!InStartScene) HideGenderButtons();
        maleButton.Clicks.Set(() => ChangeGender(Genders.Male));
        femaleButton.Clicks.Set(() => ChangeGender(Genders.Female));
        lockedBannerGO.ActiveSelf = false;
        GemUnlockButton.Clicks.Add(OnGemUnlockPressed);

        SetGender(Genders.Male);
        target.ChangeCharacterAppearance(defaultMale);
        InitialiseStartingChoices();
        nameRandomizer.AssignRandomNameToLabel();
        Hear(tabSwitcher.TabSwitched, RefreshContent);

        OnInitialized.Raise();
        initialized = true;
        ShowFirstTab();
        if (InStartScene) return;

        Objects.Destroy(startScreenSpritesParent);
        Objects.Destroy(startScreenBG);
    }

    void ChangeGender(Genders gender)
    {
        SetGender(gender);
        RandomizeAppearanceBasedOnSelectedGender();
    }

    /// <summary>Replaces the model with one of the other gender.</summary>
    void SetGender(Genders gender)
    {
        SpawnPlayerDummy(gender);
        dummyPivot.ResetRotation();
        foreach (var avatar in maleTabAvatars) avatar.Object.ActiveSelf = gender == Genders.Male;
        foreach (var avatar in femaleTabAvatars) avatar.Object.ActiveSelf = gender == Genders.Female;
        target.SetGender(gender);
        if (currentCharacterAppearance?.gender != gender) currentCharacterAppearance = new(DefaultLook(gender));

        var look = currentCharacterAppearance;
        SetSkin(look.skinMaterial);
        SetHair(styleDB.GetHairStyleFromColor(look.hair.hairMaterial), look.hair.hairMaterial);
        SetOutfit(styleDB.GetOutfitFromMaterial(look.shirtMaterial));
        ForgetChoicesOfOtherGender(gender);
        RefreshContent(tabSwitcher.CurrentTabIndex);

        var (chosen, other) = gender == Genders.Male ? (maleButton, femaleButton) : (femaleButton, maleButton);
        (chosen.Collider.Enabled, other.Collider.Enabled) = (false, true);
        chosen.Object.Get<ToggleEffectEventEmitter>()?.OnClickSetOn();
        other.Object.Get<ToggleEffectEventEmitter>()?.OnClickSetOff();
    }

    void SpawnPlayerDummy(Genders gender)
    {
        var person = NPCSpawner.Instance.SpawnNPC(DefaultLook(gender)).Object;
        StandStill(person);
        dummyPivot.SetAsModel(person, 1);
        target = person.GetBelow<CharacterAppearance>(alsoInactive: true)!;
        target.ToggleEarPiece(true);
        target.ToggleLens(true);
        target.ToggleTank(-1);
        target.ToggleWeapon(-1);
        foreach (var renderer in person.GetAllBelow<SkinnedRenderer>(alsoInactive: true)) renderer.receivesShadows = false;
    }

    CharacterAppearanceSO DefaultLook(Genders gender) => gender == Genders.Male ? defaultMale : defaultFemale;

    static void StandStill(SceneObject person) => person.GetBelow<AnimationManager>(alsoInactive: true)?.SetBoolPersistant(AnimationManager.FORCE_IDLE, true);
}

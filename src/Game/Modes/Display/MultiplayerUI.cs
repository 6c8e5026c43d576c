/*
 * Leads the player through two steps, of which ShowStep shows one at a time: the mode, then the
 * area and dinosaur. Choose stores the mode here and in locationAndDinoEquipUI, whose Changed
 * event makes Refresh rewrite the details of the dinosaur. Team matches depend on being online,
 * which is checked at the click and again in every Tick. The living page is reached through
 * Instance, which OnCreated sets.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The page for matches. The player chooses a mode first, and then an area and a dinosaur.</summary>
public sealed class MultiplayerUI : UIParent
{
    const int pvpLevelReq = TutorialManager.TUTORIAL_COMPLETE_LEVEL, survivalLevelReq = TutorialManager.TUTORIAL_COMPLETE_LEVEL;
    const float secondsToShow = 0.5f;

    static readonly PerGame<MultiplayerUI?> instance = new(() => null);

    public Label dinoName = null!, dinoEpochInfo = null!, dinoNickname = null!, dinoDescription = null!, dinoEvoAndLevel = null!,
        locationContainerLabel = null!, wayLabel = null!;
    public Sprite dinoHeadSprite = null!, dinoGenusSprite = null!;
    public AttributePipsUI pipsUI = null!;
    public AbilityListController? abilityListController;
    public Label levelCapTextPVP = null!, levelCapTextSurvival = null!;
    public SceneObject dinoInfoTransform = null!, multiplayerModeSelectionUI = null!, multiplayerLocationSelectionUI = null!;
    public SpeciesDescriptionDictionarySO speciesDescriptionSO = null!;
    public LocationAndDinoEquipUI locationAndDinoEquipUI = null!;

    /// <summary>The button that leaves a match.</summary>
    public SceneObject homeButton = null!;

    /// <summary>Says on the card of the team match that there is nobody to fight with.</summary>
    public SceneObject teamMatchClosed = null!;

    public static MultiplayerUI? Instance => instance.Value.Alive();

    /// <summary>
    /// Keeps its value when the player goes back to the first step, so it doesn't tell by itself
    /// whether a mode is chosen now.
    /// </summary>
    public RoomType GameModeSelected { get; private set; }

    [ByName]
    public void PVPGameModeSelected()
    {
        // FindsTeams isn't a mere test: when it returns false, it may have opened a question.
        if (FindsTeams()) Choose(RoomType.TeamPvP);
    }

    /// <summary>A team match needs others. A player who is alone can go online instead.</summary>
    public static bool FindsTeams()
    {
        if (!Net.OfflineMode) return true;

        // The result is false even if the question is shown, because the answer comes later.
        // Accepting it doesn't choose the mode, so the player has to press the card again.
        if (MenuSwitches.MayMeetOthers()) OfferToGoOnline();
        return false;
    }

    [ByName] public void SurvivalGameModeSelected() => Choose(RoomType.Survival);

    /// <summary>Returns to the choice of the mode.</summary>
    [ByName] public void ChooseAgain() => ShowStep(isModeChosen: false);

    public void DinoSelected(DinoCard card) => locationAndDinoEquipUI.DinoSelected(card);

    public override void ShowChildren()
    {
        base.ShowChildren();
        // Each opening starts with the choice of the mode, even if the page was closed in the
        // second step.
        ShowStep(isModeChosen: false);
        homeButton.ActiveSelf = NetworkRoomInfo.IsPvPRoom;
        ShowRank(levelCapTextPVP, pvpLevelReq);
        ShowRank(levelCapTextSurvival, survivalLevelReq);
    }

    public override void HideChildren()
    {
        base.HideChildren();
        multiplayerLocationSelectionUI.ActiveSelf = false;
    }

    /// <summary>The others may come back while he looks at the page, or be gone when he has chosen to fight them.</summary>
    protected override void Tick()
    {
        teamMatchClosed.ActiveSelf = Net.OfflineMode;
        // The check of the second step is needed because GameModeSelected outlives it. A survival
        // choice stays open offline.
        if (Net.OfflineMode && GameModeSelected == RoomType.TeamPvP && multiplayerLocationSelectionUI.ActiveSelf) ShowStep(isModeChosen: false);
    }

    protected override void OnCreated()
    {
        instance.Value = this;
        // Nothing else calls Refresh, so a change in the selection shows here only if it raises
        // Changed.
        Hear(locationAndDinoEquipUI.Changed, Refresh);
    }

    static void OfferToGoOnline()
    {
        var question = UIFramework.Instance?.Ask("Team match", "Two teams need other riders, and you're playing alone. Go online to meet them?", MenuSwitches.SwitchOfflinePreference);
        question?.SetAcceptButtonTerm("Go online");
        question?.SetDeclineButtonTerm("Cancel");
    }

    void Choose(RoomType mode)
    {
        // Both copies must agree: Tick here goes by GameModeSelected, while the selection works
        // with its own GameMode.
        GameModeSelected = locationAndDinoEquipUI.GameMode = mode;
        locationContainerLabel.text = Terms.Say(mode == RoomType.TeamPvP ? "PVP LOCATION" : "SURVIVAL LOCATION");
        ShowStep(isModeChosen: true);
        var choice = multiplayerLocationSelectionUI.Get<Widget>()!;
        // Starts from transparent each time, so the step fades in over half a second even if an
        // earlier fade has left it opaque.
        choice.alpha = 0;
        choice.FadeTo(1, secondsToShow);
    }

    void ShowStep(bool isModeChosen)
    {
        multiplayerModeSelectionUI.ActiveSelf = !isModeChosen;
        multiplayerLocationSelectionUI.ActiveSelf = isModeChosen;
    }

    static void ShowRank(Label label, int rank)
    {
        label.text = rank.ToString(CultureInfo.InvariantCulture);
        // Switches the label's parent, not just the number, so both rank labels must have a
        // parent.
        label.Object.Parent!.ActiveSelf = OversightModel.Instance.PlayerIsBeyondQuest(rank, 0);
    }

    /// <summary>Shows the chosen dinosaur and its abilities.</summary>
    void Refresh()
    {
        wayLabel.text = locationAndDinoEquipUI.WayInWords;
        dinoInfoTransform.ActiveSelf = locationAndDinoEquipUI.SelectedPlayerDino is not null;
        // The details need both the chosen data and a living object that shows it. Without them
        // just the way and the visibility of the panel are updated.
        if (locationAndDinoEquipUI.SelectedPlayerDino is not { } dino || locationAndDinoEquipUI.SelectedDino.Alive() is not { } shown) return;

        dinoName.text = locationAndDinoEquipUI.SelectedDinoName;
        if (speciesDescriptionSO.GetValue(dino.characterData.species) is { } description)
        {
            DynamicLocalizedUILabel.On(dinoDescription).SetTextFromTerm(description.descriptionTerm);
            DynamicLocalizedUILabel.On(dinoNickname).SetTextFromTerm(description.headingTerm);
            DynamicLocalizedUILabel.On(dinoEpochInfo).SetTextFromTerm(description.subHeadingTerm);
        }
        dinoHeadSprite.sprite = dino.characterData.GetPortraitSprite(dino.CurrentEvolutionLevel);
        dinoGenusSprite.sprite = dino.characterData.GetGenusSprite();
        // D2 pads the evolution to two digits, so 3 is written as 03.
        dinoEvoAndLevel.text = Terms.Say("LEVEL {LEVEL}     EVO {EVO}", ("LEVEL", dino.Level), ("EVO", $"{dino.CurrentEvolutionLevel:D2}"));
        if (shown.battleEntity is not { } fighter) return;

        // The health, damage and abilities below are read from the fighter, so it must be
        // initialised first. The check keeps a repeated Refresh from initialising the same fighter
        // twice.
        if (!fighter.IsInitialised) fighter.Initialize(dino, shown, PlayerSpawner.instance?.localPlayerJoyPawn, showOverlay: false);
        pipsUI.Setup(fighter.GetMaxHP(), fighter.Stats.BaseDamage, shown.TopSpeed);
        abilityListController.Alive()?.SpawnAbilities(fighter);
    }
}

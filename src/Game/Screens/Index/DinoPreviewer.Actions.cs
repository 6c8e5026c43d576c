/*
 * Keeps the controls around the previewed model in step with the player's record of that dinosaur.
 * Once the model is spawned, ShowOwnedDinoUI switches the panels, then OnShownOwnedDino hands the
 * model to the feeding, healing and riding controls and listens to the record. A kind without
 * listed dinosaurs goes through ShowUnownedDinoUI, which ends the listening and clears feeding and
 * healing. These methods read dinos, previewIndex and data, so DinoSelected sets them first. The
 * remaining handlers lead to the habitat, the pen or a sale.
 */
namespace PexloGames;

public sealed partial class DinoPreviewer
{
    /// <summary>Updates the panels around the model after another dinosaur was selected.</summary>
    public void OnShownOwnedDino()
    {
        if (CurrentlyPreviewedDino is not { } shown || dinos.Length == 0) return;

        StopHearing();
        // The record raises the events while the model only displays them, so both must stand for
        // the same dinosaur: the model has to be spawned for previewIndex before this runs.
        heardDino = dinos[previewIndex];
        Hear(heardDino.OnCurrentHealthChanged, OnDinoHealed);
        Hear(heardDino.experienceBasedLeveller.OnXPChanged, OnDinoFed);

        if (shown.Injured) shown.animator.SetBool(AnimationManager.INJURED, true);
        characterFeeder.Alive()?.SetCharacterToFeed(shown);
        characterFeeder.Alive()?.RefreshButtonState();
        rideButton.SetDinoToRide(shown);
        rideButton.UpdateRideEquipUI();
        if (healingUI.Alive() is { } healing)
        {
            if (!healing.IsInitialized) healing.Initialise();
            // The display model keeps its battle entity, which is initialised from the record
            // here, before the healing panel receives the model.
            if (shown.battleEntity is { IsInitialised: false } fighter)
                fighter.Initialize(heardDino, shown, PlayerSpawner.instance?.localPlayerJoyPawn.Alive());
            healing.SetDinoToHeal(shown);
        }
        abilityButtonPulser.Alive()?.SetDino(heardDino);
    }

    public void OnDinoFed(OnXPChangedData change)
    {
        // Experience can change level and evolution, so title, bars and ride button are all read
        // from the record again.
        titleUI.Initialize(dinos[previewIndex], dinos[previewIndex].CurrentEvolutionLevel);
        healthbarAndXP.InitializeToDino(dinos[previewIndex]);
        rideButton.UpdateRideEquipUI(); // from some level on he can go out as it
        healingUI.Alive()?.RefreshButtons();
    }

    public void OnDinoHealed()
    {
        healthbarAndXP.InitializeToDino(dinos[previewIndex]);
        healingUI.Alive()?.RefreshButtons();
        // Only clears the injured pose; OnShownOwnedDino is where it is set.
        if (CurrentlyPreviewedDino is { Injured: false } shown) shown.animator.SetBool(AnimationManager.INJURED, false);
    }

    /// <summary>Shows the dinosaur at home, or its empty habitat while it is outside.</summary>
    [ByName]
    public void ShowDinoInHabitat()
    {
        var habitats = HabitatManager.Instance;
        if (CurrentlyPreviewedDino?.dinoBlueprint is not PlayerDino record) return;

        // Prefers the body in the habitat; if there is none, the view goes to the habitat that is
        // the dinosaur's home.
        if ((habitats.GetDinoFromHabitat(record.FacilityEntityID)?.Object ?? habitats.GetHabitatWithID(habitats.GetHomeOf(record))?.Object) is { } place)
            MainSceneUIManager.Instance?.ShowFromAbove(place);
    }

    /// <summary>Shows the dinosaur in the holding pen, and asks whether it shall move into a habitat.</summary>
    [ByName]
    public void ShowPen()
    {
        const float secondsToSeeIt = 1.5f;

        if (Needs.Story.RefusePlayer()) return;
        if (PenManager.Instance is not { pen.Dinos: var inmates, penUIManager: { } questions } || inmates.FirstOrDefault(one => one.characterData == data) is not { } waiting)
        {
            Tell.Player("Dino is in your pen in the base");
            return;
        }
        MainSceneUIManager.Instance?.ShowFromAbove(waiting.Object);
        questions.After(Wait.Seconds(secondsToSeeIt), () =>
        {
            // The wait gives time for things to change, so the question is dropped if the dinosaur
            // is gone, another view is showing or a popup is open.
            if (waiting.IsAlive && PlayerScreen.IsShowingView(ViewNames.Main) && MainSceneUIManager.Instance is { CurrentPopup: null }) questions.MoveDinoManager?.Ask(waiting);
        });
    }

    [ByName]
    public void SellDinoPrompt()
    {
        // The sale concerns the body in the habitat or outside, not the display model; without
        // such a body nothing happens.
        if (correspondingDinoInWorld.Alive() is not { characterData: { } kind } dino) return;

        var question = SellQuestion.Ask(dino, "Sell Dino", "Sell {DINO} for {AMOUNT} Silver?",
            () => DinoIndexViewParent.instance?.RefreshCardForDino(kind, HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(kind)));
        question?.SetDeclineButtonTerm("Cancel");
    }

    /// <summary>The one in the pen may run away while he looks.</summary>
    protected override void Tick()
    {
        // ShowParts stores the new answer in isOneInPen, so the panels are switched once per
        // change and not on each tick.
        if (data is not null && IsOneInPen != isOneInPen) ShowParts(isOwned);
    }

    void ShowOwnedDinoUI()
    {
        bool isInBase = Game.IsPlayerAtHome && NetworkRoomInfo.IsStoryRoom; // a match may take place there, and would go on
        ShowParts(owned: true);
        nextPrevUI.ActiveSelf = dinos.Length > 1;
        breadcrumbGrid.Object.ActiveSelf = dinos.Length > 1;
        sellButton.ActiveSelf = habitatButton.ActiveSelf = isInBase;
        healthbarAndXP.InitializeToDino(dinos[previewIndex]);
    }

    void ShowUnownedDinoUI()
    {
        // Needed because dinos is empty by now: a late event from the previous dinosaur would
        // index into it and throw.
        StopHearing();
        characterFeeder.Alive()?.SetCharacterToFeed(null);
        healingUI.Alive()?.SetDinoToHeal(null);
        ShowParts(owned: false);
        var homes = AreaProgressionData.Instance.areaList.Where(area => area.dinoVarietiesInArea.Contains(data))
            .Select(static area => Terms.Say(area.scene.SceneName));
        homeLabel.Alive()?.text = homes.Any() ? Terms.Say("Wild ones live here: {AREAS}", ("AREAS", string.Join(", ", homes))) : "";
        nextPrevUI.ActiveSelf = breadcrumbGrid.Object.ActiveSelf = sellButton.ActiveSelf = habitatButton.ActiveSelf = false;
    }

    bool IsOneInPen => PenManager.Instance?.Holds(data) == true;

    void ShowParts(bool owned)
    {
        healthbarAndXP.Object.ActiveSelf = evolutionButton.ActiveSelf = bottomActionBar.ActiveSelf = rideButton.Object.ActiveSelf = wildButton.ActiveSelf = owned;
        characterFeeder.Alive()?.Object.ActiveSelf = owned;
        healingUI.Alive()?.Object.ActiveSelf = owned;
        bool waits = isOneInPen = IsOneInPen;
        // With one in the pen, an unowned kind shows penButton instead of the egg button, and an
        // owned kind shows penSign.
        hatchEggButton.Object.ActiveSelf = !owned && !waits;
        homeLabel.Alive()?.Object.ActiveSelf = !owned;
        penButton.Alive()?.ActiveSelf = !owned && waits;
        penSign.Alive()?.ActiveSelf = owned && waits;
        devBuyDinoButton.Alive()?.ActiveSelf = !owned && Debug.isDebugBuild;
    }

    void StopHearing()
    {
        // Goes by heardDino because dinos and previewIndex may already point to another dinosaur.
        if (heardDino is not { } before) return;

        Unhear(before.OnCurrentHealthChanged, OnDinoHealed);
        Unhear(before.experienceBasedLeveller.OnXPChanged, OnDinoFed);
        heardDino = null;
    }
}

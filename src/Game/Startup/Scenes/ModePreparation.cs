namespace PexloGames;

/// <summary>Switches player and dinosaurs between the story and matches before the area changes.</summary>
static class ModePreparation
{
    const float leastHealthToStayMounted = 0.2f;

    /// <summary>Prepares everything for the given mode.</summary>
    public static void To(RoomType roomType)
    {
        if (roomType != RoomType.Normal) ToMatch(isFromStory: NetworkRoomInfo.IsStoryRoom, survivesOn: roomType == RoomType.Survival && NetworkRoomInfo.IsSurvivalRoom);
        else if (NetworkRoomInfo.IsPvPRoom) ToStory();
        else PlayerScreen.Instance?.ClearAllPopups(); // what he is asked here could not be done there
    }

    static void ToStory()
    {
        GameManager.Instance?.LeaveMatch();
        Game.LocalDinoBattleEntity?.EndDeeds(); // also a blow of this very moment
        PlayerScreen.Instance?.ClearAllPopups(); // he may be sent home while he reads about his mount there, or is asked whether he wants to go
        OversightModel.Instance?.StoryQuestController.QuestsModel?.SetCurrentQuestList(resetActivations: true);
        PvPHealthBank.Instance?.RestoreHealthToPrePvP();
        PvPHealthBank.Instance?.ClearNonPVPHealthCache();
        if (TutorialManager.Instance is { PreviouslyActiveTutorial: { RunDisableUIElements: true } tutorial } tutorials)
        {
            Objects.First<TutorialUIDisabler>()?.DisableUIElements();
            tutorials.RunTutorial(tutorial, 0);
        }

        if (PlayerSpawner.instance is null) Debug.Log("PlayerSpawner instance was null");
        if (Game.LocalRider is null && Rider.lastMountedDinoID is >= 0 and var last && !CarriesHome(new PlayerDino(last)))
            Rider.lastMountedDinoID = -1; // he comes from the list of rooms
        if (Game.LocalRider is not { MountedDino: { } dino } rider) return;

        dino.battleEntity.Alive()?.Overlay.Alive()?.SetDinoLabelAsSpeciesName(dino.species);
        if (dino.dinoBlueprint is { } blueprint && CarriesHome(blueprint)) rider.SetPlayingAsDino(false);
        else
        {
            rider.DismountInstant();
            Rider.lastMountedDinoID = -1; // it stays at home, whichever way he goes there
        }
    }

    static bool CarriesHome(DinoBlueprint dino) => dino.IsSaddled && dino.HealthAsPercent > leastHealthToStayMounted;

    /// <param name="survivesOn">True if he only moves on to another area: his hunger and his points go along, and so do his wounds.</param>
    static void ToMatch(bool isFromStory, bool survivesOn)
    {
        GameManager.Instance?.cutsceneSequenceManager.CutShort(); // a defeated player gets up first
        NetPlayersManager.instance?.ShowAll(); // not on arrival, when some of them may still be loading
        if (!survivesOn)
        {
            if (isFromStory) PvPHealthBank.Instance?.AddCurrentDino();
            else PvPHealthBank.Instance?.HealWounds(); // of the last match
            if (Game.CurrentMountedDino is { dinoBlueprint: PlayerDino record } dino) Refresh(dino, record);
        }
        DialogueManager.Instance?.Postpone();
        if (isFromStory) PlayerScreen.Instance?.ClearAllPopups();
        TutorialManager.Instance?.EndTutorial(enableUIElements: true, clearPreviousActveTutorial: false);
        Objects.First<TutorialUIDisabler>()?.EnableAllUIElements();
        OversightModel.Instance?.StoryQuestController.QuestsModel?.ResetCurrentQuestActivations();
    }

    /// <summary>Gives a dinosaur full health for the beginning of a match.</summary>
    static void Refresh(Dino dino, PlayerDino record)
    {
        record.ResetHealth();
        dino.battleEntity.Alive()?.SetStaminaToDefaultAmount();
        dino.battleEntity.Alive()?.Overlay.Alive()?.SetHealthBar(record.CurrentHealth, record.CurrentStats.TotalHealth, instantly: true);
    }
}

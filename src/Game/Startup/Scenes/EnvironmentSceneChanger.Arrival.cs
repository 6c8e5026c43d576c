namespace PexloGames;

// Places the player in the new area, and lets him see it.
partial class EnvironmentSceneChanger
{
    const float mostSecondsToPaint = 60, mostSecondsToSeeOthers = 1, secondsToSeeWhereTheyStand = 0.4f, secondsToTurnBack = 0.3f;

    void MovePlayerToNewScene()
    {
        UpdateActiveScene();
        UseReferencesOf(CurrentRoomScene);
        PlayerScreen.Instance?.ChangeView(ViewNames.Follow);
        Start(PlacePlayer());
    }

    void UseReferencesOf(SceneReference scene)
    {
        if (ExposedReferenceManager.GetReferenceManagerForKey(scene.ScenePath) is null)
        {
            Debug.LogError($"Exposed reference manager for scene {scene.ScenePath} is null, using base scene's reference manager.");
            scene = MainScene;
        }
        ExposedReferenceManager.SetInstanceToUse(scene.ScenePath);
    }

    IEnumerator<Wait> PlacePlayer()
    {
        while (NetworkRoomInfo.IsTeamPvPRoom && TeamPvPManager.Instance is not { localPlayersTeam: not TeamNumber.none }) yield return Wait.NextFrame;
        for (double since = Time.RealSinceStart; !Terrain.IsPainted && Time.RealSinceStart < since + mostSecondsToPaint;) yield return Wait.NextFrame;
        for (double since = Time.RealSinceStart; Objects.All<Rider>().Count() < Net.Players.Count && Time.RealSinceStart < since + mostSecondsToSeeOthers;)
            yield return Wait.NextFrame;

        try
        {
            PlayerSpawner.instance?.MovePlayerToSceneSpawnPoint(false);
            sceneLoadedPreFadeIn.Value.Raise(CurrentRoomScene);
        }
        finally // always, or after an error the player would stay behind the loading screen
        {
            if (Net.Players.Count > 1) After(Wait.RealSeconds(secondsToSeeWhereTheyStand), LetSeeApart);
            else LetSee();
        }
    }

    void LetSeeApart()
    {
        try
        {
            PlayerSpawner.instance?.StepAside();
        }
        finally
        {
            LetSee();
        }
    }

    void LetSee()
    {
        if (LoadingScreenController.Instance is not { } screen)
        {
            OnNewSceneFadeOutFinished();
            return;
        }
        screen.RemoveFadeOutCallback(OnNewSceneFadeOutFinished);
        if (DisconnectHandler.instance is { TurnsBackOnArrival: true })
        {
            OnNewSceneFadeOutFinished();
            After(Wait.RealSeconds(secondsToTurnBack), () =>
            {
                if (!SceneLoader.loadingScene) screen.FadeOut(); // the others have been found after all
            });
            return;
        }
        screen.AddFadeOutCallback(OnNewSceneFadeOutFinished);
        screen.FadeOut();
    }

    void OnNewSceneFadeOutFinished()
    {
        if (PlayerSpawner.instance?.localPlayerJoyPawn is { } pawn) pawn.CanMove = true;
        if (SoundManager.Instance is { } sound) sound.muteAllSfx = false;
        if (hasTurnedBack) Tell.News("The way there is closed. Please try again later.");
        hasTurnedBack = false;
        Log.Info($"The player is in {CurrentRoomScene.SceneName}, room type {RoomTypeCache}, {(Net.OfflineMode ? "offline" : $"{Net.Players.Count} players")}");
        try
        {
            RaiseNewSceneLoaded(CurrentRoomScene);
        }
        finally
        {
            SceneLoader.loadingScene = false;
        }
    }

    /// <summary>
    /// Brings the dinosaur that the player rode last. In a match he gets another one if there is none, and plays as it; so he does elsewhere if it has
    /// no saddle.
    /// </summary>
    static void BringLastMountedDino(int dinoID)
    {
        if (dinoID == -1 && NetworkRoomInfo.IsPvPRoom && HabitatManager.Instance?.GetAllInhabitants() is [var first, ..]) dinoID = first.FacilityEntityID;
        if (Game.LocalRider is not { MountedDino: null } rider || HabitatManager.Instance?.GetInhabitant(dinoID) is not { } dino) return;

        HabitatManager.Instance.MoveOutOfHabitat(dinoID, rider, progressQuest: NetworkRoomInfo.IsStoryRoom, playAsWild: !NetworkRoomInfo.IsStoryRoom || !dino.IsSaddled);
    }
}

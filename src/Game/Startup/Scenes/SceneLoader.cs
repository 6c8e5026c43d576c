namespace PexloGames;

/// <summary>Every journey to another area begins here: it prepares the mode, leaves the room and covers the display.</summary>
public partial class SceneLoader
{
    static readonly PerGame<bool> isLoading = new(() => false);
    static readonly PerGame<Signal<SceneReference>> beginLoadScreen = new(() => new());

    /// <summary>True while a change of areas is running. Further requests are ignored meanwhile.</summary>
    public static bool loadingScene { get => isLoading.Value; internal set => isLoading.Value = value; }

    /// <summary>True while the player is on any journey, also home or through the list of rooms.</summary>
    public static bool IsTravelling => loadingScene || TransDDOL.Instance is { isLoading: true };

    public static Signal<SceneReference> OnBeginLoadScreen => beginLoadScreen.Value;

    public static void PrepareAndLoadNewScene(SceneReference scene, RoomType roomType)
    {
        if (IsTravelling || EnvironmentSceneChanger.instance is not { } changer) return;
        if (scene == changer.MainScene)
        {
            Debug.LogError("The main scene is no area to go to");
            return;
        }

        loadingScene = true; // set at once, because preparing the journey may ask for another one
        Game.LocalRider?.Uproot(); // a player who was getting off travels without his dinosaur
        Game.LocalDinoBattleEntity?.EndDeeds();
        if (TransDDOL.Instance is { PlaysAlone: false }) DisconnectHandler.instance?.ComeBackOnline(); // the service may be reachable again
        changer.SetOut(scene, roomType);
        ModePreparation.To(roomType);
        if (Net.InRoom) Net.LeaveRoom();
        beginLoadScreen.Value.Raise(scene);
        if (LoadingScreenController.Instance is not { } screen)
        {
            changer.ChangeToScene(scene, roomType);
            return;
        }
        screen.AddFadeInCallback(() => changer.Alive()?.ChangeToScene(scene, roomType));
        screen.InitAsZoneLoad();
    }
}

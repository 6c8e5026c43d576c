namespace PexloGames;

partial class ProgressQuestController
{
    /// <summary>Shown when the player was seen on a sneak mission. The hints tell him that he must not fly or ride there.</summary>
    public SceneObject? sneakMissionFailedPanel;
    public Label? sneakMissionFlyHint, sneakMissionRideHint;

    public void ShowSneakMissionFailedPopup(bool showFlyHint)
    {
        sneakMissionFailedPanel.Alive()?.ActiveSelf = true;
        sneakMissionFlyHint.Alive()?.Object.ActiveSelf = showFlyHint;
        sneakMissionRideHint.Alive()?.Object.ActiveSelf = !showFlyHint && Game.CurrentMountedDino is not null;
    }

    public void HideSneakMissionFailedPopup()
    {
        sneakMissionFailedPanel.Alive()?.ActiveSelf = false;
        sneakMissionFlyHint.Alive()?.Object.ActiveSelf = false;
    }
}

namespace PexloGames;

public partial class UIOverlay
{
    public void ToggleActivity(bool enabled) => uiOverlay.Alive()?.Object.ActiveSelf = enabled;
}

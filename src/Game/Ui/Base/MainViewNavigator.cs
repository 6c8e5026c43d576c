namespace PexloGames;

[Unfinished("it does not fly")]
public sealed class MainViewNavigator : Component
{
    public void ToggleTouchCam(bool on) { }
}

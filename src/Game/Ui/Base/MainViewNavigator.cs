namespace PexloGames;

/// <summary>Moves the camera that looks on the base from above.</summary>
[Unfinished("it stands still")]
public sealed class MainViewNavigator : Component
{
    public JoyPawn? Player { get => field.Alive(); private set; }

    public void InitialiseNav(JoyPawn pawn) => Player = pawn;

    public void ToggleTouchCam(bool on) { }
}

namespace PexloGames;

/// <summary>Asks whether a dinosaur shall move from the pen into a habitat.</summary>
[Unfinished("nobody moves")]
public sealed class MoveCapturedDinoMenuManager : Component
{
    public SystemDialogPopup dialogPanel = null!;

    public Dino? clickedDino { get => field.Alive(); set; }
}

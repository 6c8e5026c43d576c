namespace PexloGames;

/// <summary>Throws gas at a dinosaur until it sleeps.</summary>
[Unfinished("nothing is thrown")]
public sealed class TamingCaptureState : State
{
    /// <summary>How much of the way one item goes at best.</summary>
    public const float BASE_CAPTURE_BAR_INCREMENT = 0.25f;

    /// <summary>From the weakest to the strongest.</summary>
    public CraftableItem[] captureItems = [];

    public CraftableItem GetIdealCaptureItemForDino(DinoBlueprint dino) => dino.CalculateCaptureItem(captureItems);
}

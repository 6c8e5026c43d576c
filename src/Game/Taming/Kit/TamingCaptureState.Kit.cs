/*
 * Chooses a capture item from the target's difficulty, measured against captureItems; the target
 * must have a dinoBlueprint.
 */
namespace PexloGames;

public partial class TamingCaptureState
{
    public CraftableItem GetAppropriateCaptureItem(Dino target, TameFallbackOption fallbackOption) =>
        AppropriateItem(target.dinoBlueprint!.CalculateCaptureDifficulty(captureItems), fallbackOption);
}

/*
 * Switches the grid and the chest display on or off together, and fades only the chest display in.
 * Both effects share the tween Id, so each first ends what the other began.
 */
namespace PexloGames;

/// <summary>Moves the contents of a story page in and out.</summary>
public sealed class QuestTabContentAnimator : GraphicEffectBase, IPanelEffect
{
    const float seconds = 0.33f;

    /// <summary>The contents of the page.</summary>
    public Grid gridController = null!;

    public Widget chestDisplay = null!;

    public void ShowEffect(bool isImmediate)
    {
        Debug.Log("Show TabsContent " + Object.Name);
        Tweens.Kill(Id);
        chestDisplay.alpha = 0;
        gridController.Object.ActiveSelf = true;
        chestDisplay.Object.ActiveSelf = true;
        // The fade starts from the zero alpha set above; an immediate one takes no time.
        chestDisplay.FadeTo(1, isImmediate ? 0 : seconds).With(Ease.InOutCirc).As(Id);
    }

    /// <summary>
    /// Hides at once in either case, as isImmediate is not read.
    /// </summary>
    public void HideEffect(bool isImmediate)
    {
        Debug.Log("Hide TabsContent " + Object.Name);
        Tweens.Kill(Id);
        gridController.Object.ActiveSelf = false;
        chestDisplay.Object.ActiveSelf = false;
    }
}

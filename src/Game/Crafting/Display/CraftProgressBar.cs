/*
 * Plays one crafting animation and then destroys itself. Show writes the label and starts Display,
 * which moves the bar in, turns the frames once per loop, fades out and calls Hide. Display waits
 * for each sequence through the function that Play returns. A bar is good for one showing only,
 * because disabling it destroys it too.
 */
namespace PexloGames;

/// <summary>A short progress bar for an item that is being crafted.</summary>
public sealed class CraftProgressBar : SpriteProgressBar
{
    const float showSpeed = 2, slowestLoop = 4, fastestLoop = 5, frameDegrees = 900, loopSeconds = 2, outerScale = 1.3f, restSeconds = 0.2f;
    const int loopsToFastest = 5;

    public Widget rootWidget = null!;
    public Sprite frameInner = null!, frameOuter = null!;
    public Label craftLabel = null!;

    /// <summary>
    /// The position in the template, read before MoveIn slides the bar from there to zero.
    /// </summary>
    Vector3 comesFrom;

    public void Show(CraftingRecipe recipe, int loopCount)
    {
        craftLabel.text = $"{Terms.Say(recipe.AssetName)}\n{Terms.Say("Crafting...")}";
        ResetBar();
        Start(Display(loopCount));
    }

    public void Hide()
    {
        Debug.Log($"Bar Destroying on Hide: {Object.Name}", Object);
        Objects.Destroy(Object);
    }

    protected override void OnCreated() => comesFrom = rootWidget.Object.LocalPosition;

    protected override void OnDisabled() => Objects.Destroy(Object);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // Play gives its sequences this Id, so those still running end here and don't move
        // destroyed objects.
        Tweens.Kill(Id);
    }

    IEnumerator<Wait> Display(int loopCount)
    {
        yield return Wait.Until(Play(MoveIn()));
        for (int loop = 0; loop < loopCount; loop++) yield return Wait.Until(Play(Loop(loop)));
        yield return Wait.Until(Play(Tweens.Sequence().Wait(restSeconds).Insert(0, rootWidget.FadeTo(0, 0.33f).With(Ease.OutCirc))));
        Hide();
    }

    /// <summary>
    /// The returned function reads the same isOver that the completion handler sets, so it turns
    /// true when the sequence completes.
    /// </summary>
    Func<bool> Play(Sequence moves)
    {
        bool isOver = false;
        moves.As(Id).OnComplete(() => isOver = true);
        return () => isOver;
    }

    Sequence MoveIn()
    {
        rootWidget.Object.LocalPosition = comesFrom;
        rootWidget.alpha = 0;
        frameInner.Object.LocalScale = frameOuter.Object.LocalScale = Vector3.Zero;
        return Tweens.Sequence()
            .Insert(0, rootWidget.Object.MoveLocalTo(Vector3.Zero, 0.33f).With(Ease.OutExpo))
            .Insert(0, rootWidget.FadeTo(1, 0.2f).With(Ease.OutExpo))
            .Insert(0, frameInner.Object.ScaleTo(1, 0.5f).With(Ease.OutExpo))
            .Insert(0.2f, frameOuter.Object.ScaleTo(outerScale, 0.5f).With(Ease.OutExpo))
            .AtSpeed(showSpeed);
    }

    /// <summary>
    /// Speed grows over the first five loops and then stays: loop 0 runs at 4, loop 2 at 4.4, loop
    /// 5 and later at 5. Without the cast to float, the division would give 0 until loop 5.
    /// </summary>
    Sequence Loop(int number)
    {
        ResetBar();
        return Tweens.Sequence()
            .Insert(0, frameInner.Object.TurnBy(new(0, 0, frameDegrees), loopSeconds).With(Ease.InOutExpo))
            .Insert(0, frameOuter.Object.TurnBy(new(0, 0, -frameDegrees), loopSeconds).With(Ease.InOutExpo))
            .Insert(0, ValueAnimation(pips.Length, 100, isImmediate: false))
            .AtSpeed(float.Lerp(slowestLoop, fastestLoop, MathF.Min((float)number / loopsToFastest, 1)));
    }
}

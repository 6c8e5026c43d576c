namespace Engine;

/// <summary>Moves all that changes by itself, once per frame.</summary>
static class TweenSteps
{
    internal static void Step()
    {
        foreach (var tweener in Objects.All<Tweener>())
            if (tweener.Enabled) tweener.Advance();
        Tweens.Advance();
    }
}

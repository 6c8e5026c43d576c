namespace Engine;

/// <summary>Updates all tweens once per frame.</summary>
static class TweenSteps
{
    internal static void Step()
    {
        foreach (var tweener in Objects.All<Tweener>())
            if (tweener.Enabled) tweener.Advance();
        Tweens.Advance();
    }
}

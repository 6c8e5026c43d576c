namespace PexloGames;

/// <summary>Warns of a blow, over the one who strikes; tapping it blocks.</summary>
[Unfinished("it never shows")]
public sealed class IncomingAttackIndicator : Component
{
    public void Initialize(SceneObject target, BlockingDecorator attackerBlocking) { }
}

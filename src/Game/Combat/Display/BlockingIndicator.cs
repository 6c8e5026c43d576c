namespace PexloGames;

/// <summary>Fills until the blow falls that can be blocked.</summary>
[Unfinished("it never shows")]
public sealed class BlockingIndicator : Component
{
    public Sprite fillSprite = null!;
    public Panel parentPanel = null!;
    public WidgetCollider? blockButtonCollider;

    public void SetTargetEntity(BattleEntity entity) { }
}

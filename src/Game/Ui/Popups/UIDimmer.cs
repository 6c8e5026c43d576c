namespace PexloGames;

/// <summary>Darkens the screen and lifts single things out of the dark.</summary>
public sealed class UIDimmer : Component
{
    static readonly PerGame<UIDimmer?> only = new(() => null);

    public float maxAlpha = 0.7f;
    public Sprite dimSprite = null!;

    readonly Dictionary<Component, int> oldDepths = [];
    int depthThis;

    public static UIDimmer? instance => only.Value.Alive();

    [ByName] public void Dim() => dimSprite.alpha = maxAlpha;
    [ByName] public void Undim() => dimSprite.alpha = 0;

    public void BringPanelToFront(Panel panel)
    {
        oldDepths.TryAdd(panel, panel.depth);
        panel.depth = depthThis + 1;
    }

    public void BringWidgetToFront(Widget widget)
    {
        oldDepths.TryAdd(widget, widget.depth);
        widget.depth = depthThis + 1;
    }

    public void RestoreDepth(Panel panel)
    {
        if (oldDepths.Remove(panel, out int depth)) panel.depth = depth;
    }

    public void RestoreDepth(Widget widget)
    {
        if (oldDepths.Remove(widget, out int depth)) widget.depth = depth;
    }

    protected override void OnCreated()
    {
        only.Value = this;
        depthThis = dimSprite.depth;
    }
}

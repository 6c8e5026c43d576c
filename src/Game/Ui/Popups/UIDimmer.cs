/*
 * Sets the alpha of one sprite and lifts chosen panels and widgets one step above its depth.
 * Lifting stores the old depth in a shared dictionary until RestoreDepth takes it out again. Tick
 * applies the state anew, because the world can come into or go out of sight while IsDim stays the
 * same.
 */
namespace PexloGames;

/// <summary>Darkens the game except for single widgets. Pages and popups that open meanwhile are not darkened.</summary>
public sealed class UIDimmer : Component
{
    static readonly PerGame<UIDimmer?> live = new(() => null);

    public float maxAlpha = 0.7f;
    public Sprite dimSprite = null!;

    readonly Dictionary<Component, int> oldDepths = [];
    int depthThis;

    public bool IsDim { get; private set; }

    public static UIDimmer? instance => live.Value.Alive();

    [ByName] public void Dim() => Darken(true);
    [ByName] public void Undim() => Darken(false);

    public void BringPanelToFront(Panel panel)
    {
        // TryAdd keeps the first depth: a panel at 3 lifted twice over a sprite at 50 still
        // returns to 3, not 51.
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
        live.Value = this;
        depthThis = dimSprite.depth;
    }

    protected override void Tick() => Darken(IsDim);

    void Darken(bool on)
    {
        IsDim = on;
        dimSprite.alpha = on && PlayerScreen.IsWorldInSight ? maxAlpha : 0;
    }
}

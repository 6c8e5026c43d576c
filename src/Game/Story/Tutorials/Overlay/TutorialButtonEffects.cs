namespace PexloGames;

/// <summary>Draws attention to a button: it grows, and moves to where the player looks.</summary>
public sealed class TutorialButtonEffects : Component
{
    const float restoreSeconds = 0.5f;

    readonly List<(Widget Widget, float Width)> tweeningWidgets = [];
    readonly List<(Panel Panel, float Width)> tweeningPanels = [];

    public void IncreaseSize(float scaleFactor, float time)
    {
        tweeningWidgets.Clear();
        tweeningPanels.Clear();
        foreach (var widget in Object.GetAllBelow<Widget>())
        {
            tweeningWidgets.Add((widget, widget.width));
            Tweens.Kill(widget.Id);
            Tweens.Sequence().Append(WidthTo(widget, MathF.Round(widget.width * scaleFactor), time)).InRealTime().As(widget.Id);
        }
        foreach (var panel in Object.GetAllBelow<Panel>().Where(static panel => panel.clip))
        {
            float width = panel.Shown.Width;
            tweeningPanels.Add((panel, width));
            Tweens.Kill(panel.Id);
            ClipTo(panel, width, MathF.Truncate(width * scaleFactor), time);
        }
    }

    public void RestoreSize()
    {
        foreach (var (widget, width) in tweeningWidgets)
        {
            if (!widget.IsAlive) continue;

            Tweens.Kill(widget.Id);
            Tweens.Sequence().Append(WidthTo(widget, width, restoreSeconds)).Do(tweeningWidgets.Clear).As(widget.Id);
        }
        foreach (var (panel, width) in tweeningPanels)
            if (panel.IsAlive) ClipTo(panel, panel.Shown.Width, width, restoreSeconds);
    }

    public void MoveToPosition(Vector3 targetPos, float time) => Tweens.To(() => Object.Position, place => Object.Position = place, targetPos, time, Object).InRealTime();

    static Tween WidthTo(Widget widget, float width, float seconds) => Tweens.To(() => widget.width, value => widget.width = value, width, seconds, widget);

    static void ClipTo(Panel panel, float from, float to, float seconds)
    {
        float size = from;
        Tweens.Sequence().Append(Tweens.To(() => size, value =>
        {
            size = value;
            var middle = panel.Object.LocalPosition;
            panel.clipRect = new(middle.X - value / 2, middle.Y - value / 2, value, value);
        }, to, seconds, panel)).As(panel.Id);
    }
}

namespace PexloGames;

/// <summary>
/// Marks a part of the interface that signs over animals, menu wheels and tutorial texts must not cover, with all that is written and drawn
/// around it: a button's name, its key.
/// </summary>
public sealed class StaysUncovered : Component
{
    const float margin = 6;

    /// <summary>True if a tutorial text may cover it in order to stay beside its target.</summary>
    public bool yieldsToTutorials;

    /// <summary>Replaces the list's content with the rectangles of all visible parts, except those of one widget.</summary>
    public static void Collect(List<Rect> places, bool forTutorial = false, UIFollowHide? except = null)
    {
        places.Clear();
        foreach (var part in Objects.All<StaysUncovered>())
            if (part.IsActive && !(forTutorial && part.yieldsToTutorials) && part.Object.Get<Widget>() is { } widget
                && (except is null || part.Object.GetAbove<UIFollowHide>() != except))
                places.Add(Outline(part.Object, widget));
    }

    static Rect Outline(SceneObject part, Widget widget)
    {
        var half = widget.Size / 2;
        Vector2 low = part.Position.AsVector2() - half, high = part.Position.AsVector2() + half;
        if (part.Get<Panel>() is not { clip: true }) Include(part, ref low, ref high);
        return new(low.X - margin, low.Y - margin, high.X - low.X + 2 * margin, high.Y - low.Y + 2 * margin);
    }

    static void Include(SceneObject above, ref Vector2 low, ref Vector2 high)
    {
        for (int i = 0; i < above.Children.Count; i++)
        {
            var child = above.Children[i];
            var widget = child.Get<Widget>();
            if (!child.ActiveSelf || widget is { alpha: 0 } || child.Get<Panel>() is { alpha: 0 } or { clip: true }) continue;

            if (widget is Sprite { Enabled: true, sprite: not "" } or Label { Enabled: true, text: not "" })
            {
                Vector2 middle = child.Position.AsVector2(), half = widget.Size / 2;
                (low, high) = (Vector2.Min(low, middle - half), Vector2.Max(high, middle + half));
            }
            Include(child, ref low, ref high);
        }
    }
}

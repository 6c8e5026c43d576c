/*
 * Sets a widget to the size listed for the current screen shape. With playOnAwake this happens at
 * creation and on each resize while enabled; otherwise it takes a call to ResizeWidget. A shape
 * without an entry leaves the size alone and logs a warning.
 */
namespace PexloGames;

/// <summary>Gives a widget a size of its own for certain screen shapes.</summary>
public sealed class AspectWidgetResizer : Component
{
    const float tolerance = 0.1f;

    /// <summary>Width and height for each shape.</summary>
    public OrderedDictionary<AspectRatio, Vector2> WidthHeightByAspectRatio = [];
    public bool playOnAwake = true;

    AspectRatio aspectRatio;

    /// <summary>If two shapes are nearly the same, the later one in the list counts.</summary>
    public static AspectRatio GetCurrentAspect()
    {
        // Without the cast this would be an integer division, and 1920 by 1080 would give 1.
        float aspect = Camera.Main?.Aspect ?? (float)Screen.Width / Screen.Height;
        var result = AspectRatio.AspectOthers;
        // The loop does not stop at a match. An aspect of 1.69 is within 0.1 of both 16:9 and
        // 16:10, so it ends as Aspect16by10, while 2.17 matches nothing and stays AspectOthers.
        foreach (var (value, ratio) in (ReadOnlySpan<(float, AspectRatio)>)
            [(4 / 3f, AspectRatio.Aspect4by3), (5 / 4f, AspectRatio.Aspect4by3), (16 / 9f, AspectRatio.Aspect16by9), (16 / 10f, AspectRatio.Aspect16by10),
                (2, AspectRatio.Aspect18by9)])
            if (MathF.Abs(aspect - value) < tolerance) result = ratio;
        return result;
    }

    [ByName]
    public void ResizeWidget()
    {
        aspectRatio = GetCurrentAspect();
        if (WidthHeightByAspectRatio.TryGetValue(aspectRatio, out var size))
        {
            if (Object.Get<Widget>() is { } widget) (widget.width, widget.height) = (size.X, size.Y);
        }
        else Debug.LogWarning(aspectRatio == AspectRatio.AspectOthers
            ? "The current aspect ratio is undefined. You haven't specified width and height option for AspectOther"
            : $"There is no entry for aspect ratio {aspectRatio}. Please add an entry", this);
    }

    protected override void OnCreated()
    {
        if (playOnAwake) ResizeWidget();
    }

    protected override void OnEnabled() => HearWhileOn(Screen.Resized, FollowScreen);

    void FollowScreen()
    {
        if (playOnAwake) ResizeWidget();
    }
}

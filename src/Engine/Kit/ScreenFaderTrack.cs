/*
 * Blends the colours of the clips into the colour of a widget while the track plays. OnBegun
 * forgets the stored colour, the first OnPlayed that finds the widget alive stores it anew, and
 * OnEnded puts it back.
 */
namespace Engine;

[ContentRecord]
public sealed class ScreenFaderClip : TrackClip
{
    public Colour color = Colour.Black;
}

/// <summary>Changes the colour of a widget, such as a sprite that covers the screen, and restores it at the end.</summary>
public sealed class ScreenFaderTrack : Track<ScreenFaderClip>
{
    public Widget? target;

    Colour? own;

    protected override void OnBegun() => own = null;

    protected override void OnPlayed()
    {
        if (target.Alive() is not { } widget) return;

        var before = own ??= widget.Colour;
        float sum = 0;
        var mixed = new Colour(0, 0, 0, 0);
        foreach (var clip in clips)
        {
            float weight = WeightOf(clip);
            sum += weight;
            mixed = Add(mixed, clip.color, weight);
        }
        // The widget's own colour fills the share that the clips leave: a black clip at weight
        // 0.25 turns opaque white into a grey of 0.75.
        widget.Colour = Add(mixed, before, 1 - sum);
    }

    protected override void OnEnded()
    {
        if (own is { } before && target.Alive() is { } widget) widget.Colour = before;
    }

    static Colour Add(Colour to, Colour colour, float weight) =>
        new(to.R + colour.R * weight, to.G + colour.G * weight, to.B + colour.B * weight, to.A + colour.A * weight);
}

/*
 * Gathers the labels below a root whose written text is not blank, reduces each to a world-space
 * rectangle of its ink, and turns every failed check into a line of text. Three checks look at one
 * label at a time, and a last pass compares the labels in pairs. All of them only read the scene,
 * so the result holds for the layout as it stands at the call.
 */
using System.Numerics;

namespace Engine;

/// <summary>Finds faults in a layout: texts that are cut off, overlap, or are hidden.</summary>
public static class LayoutFaults
{
    /// <summary>
    /// In world units, since all rectangles compared here are in world space.
    /// </summary>
    const float tolerance = 1;

    sealed record Words(Label Label, Rect Ink);

    public static IReadOnlyList<string> Below(SceneObject root)
    {
        List<string> faults = [];
        List<Words> all = [];
        foreach (var label in root.GetAllBelow<Label>())
            if (label.WrittenText.Trim() != "") all.Add(new(label, InkOf(label)));

        foreach (var words in all)
        {
            TellCut(words, faults);
            TellSticksOut(words, root, faults);
            TellHidden(words, faults);
        }
        // Starting at i + 1 reports a pair once and keeps a label from being compared with itself.
        for (int i = 0; i < all.Count; i++)
            for (int j = i + 1; j < all.Count; j++)
                if (Touch(all[i].Ink, all[j].Ink)) faults.Add($"{Name(all[i])} runs into {Name(all[j])}");
        return faults;
    }

    public static IEnumerable<string> MissingPictures(SceneObject root) =>
        root.GetAllBelow<Sprite>().Where(sprite => sprite.sprite != "" && !Sprite.Exists(sprite.sprite))
            .Select(sprite => $"{sprite.Object.Path}: there is no picture or surface '{sprite.sprite}'");

    static void TellCut(Words words, List<string> faults)
    {
        if (words.Label.WrittenText.EndsWith('…') && !words.Label.text.EndsWith('…')) faults.Add($"{Name(words)} does not fit");
    }

    static void TellSticksOut(Words words, SceneObject root, List<string> faults)
    {
        for (var next = words.Label.Object.Parent; next.Alive() is { } above && above != root; next = above.Parent)
        {
            if (above.Get<Sprite>() is not { } surface) continue;
            var around = WorldRect(surface);
            // The larger overhang of the two sides, negative inside: ink from -3 to 98 on a
            // surface from 0 to 100 gives max(3, -2) = 3.
            float over = MathF.Max(around.X - words.Ink.X, words.Ink.Max.X - around.Max.X);
            if (over > tolerance) faults.Add($"{Name(words)} is {over:0} too wide for {above.Name}");
            // Only the nearest sprite above counts, even if the words fit it; the root itself is
            // not tested.
            return;
        }
    }

    /// <summary>Reports texts that are hidden by later siblings, which are drawn in front.</summary>
    static void TellHidden(Words words, List<string> faults)
    {
        if (words.Label.Object.Parent.Alive() is not { } parent) return;

        for (int i = words.Label.Object.SiblingIndex + 1; i < parent.Children.Count; i++)
            if (parent.Children[i].IsActive && parent.Children[i].Get<Sprite>() is { fill: Fill.Whole, sprite: not "" } over && over.depth >= words.Label.depth
                && Surface.Find(Surface.RealName(over.sprite))?.IsHollow != true && Touch(words.Ink, WorldRect(over)))
                faults.Add($"{Name(words)} lies under {over.Object.Name}");
    }

    static Rect InkOf(Label label)
    {
        var place = WorldRect(label);
        var size = label.Size;
        var written = label.WrittenSize;
        // World units per local unit: a label 100 wide that spans 200 gives 2. Zero width would
        // divide by zero, hence 1.
        float scale = size.X > 0 ? place.Width / size.X : 1, width = written.X * scale, height = written.Y * scale * 0.6f;
        return new(place.X + (place.Width - width) * label.Alignment, place.Centre.Y - height / 2, width, height);
    }

    static Rect WorldRect(Widget widget)
    {
        var bounds = new Bounds(new(-widget.Size / 2, 0), new(widget.Size / 2, 0)).Through(widget.Object.ToWorld);
        return new(bounds.Min.X, bounds.Min.Y, bounds.Size.X, bounds.Size.Y);
    }

    /// <summary>
    /// Overlaps up to the tolerance are ignored: 0 to 10 and 9.5 to 20 do not touch, as 9.5 is not
    /// below 9.
    /// </summary>
    static bool Touch(Rect a, Rect b) => a.X < b.Max.X - tolerance && b.X < a.Max.X - tolerance && a.Y < b.Max.Y - tolerance && b.Y < a.Max.Y - tolerance;

    static string Name(Words words) => $"{words.Label.Object.Path} \"{words.Label.text}\"";
}

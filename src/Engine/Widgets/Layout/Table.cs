/*
 * Lays out the active children of an object line by line from the top left corner of the object's
 * own widget. Reposition first measures the children to find column widths and line heights, then
 * places each child. The class itself runs it only on being enabled, so later changes to the
 * children show after another call.
 */
using System.Numerics;

namespace Engine;

/// <summary>Arranges its active children in a table. Columns and lines are as large as their content.</summary>
[Order(Created = -50)]
public sealed class Table : Component
{
    /// <summary>0 arranges everything in one line.</summary>
    public int columns = 1;
    public Vector2 gap;

    public Handlers Repositioned { get; } = new();

    public void Reposition()
    {
        SceneObject[] shown = [.. Object.Children.Where(child => child.ActiveSelf)];
        Vector2[] sizes = [.. shown.Select(child => child.Get<Widget>()?.Size ?? Vector2.Zero)];
        // Rounds up: 7 children in 3 columns give (7 + 2) / 3 = 3 lines. Math.Max keeps the
        // divisor above 0 when there are no children.
        int perLine = columns > 0 ? columns : Math.Max(1, shown.Length), lines = (shown.Length + perLine - 1) / perLine;
        // A column that no child reaches gets width 0, because Max would throw on an empty
        // sequence.
        float[] widths = [.. Enumerable.Range(0, perLine)
            .Select(column => sizes.Where((_, i) => i % perLine == column).Select(size => size.X).DefaultIfEmpty().Max())];
        float[] heights = [.. Enumerable.Range(0, lines).Select(line => sizes.Skip(line * perLine).Take(perLine).Max(size => size.Y))];

        var room = Object.Get<Widget>()?.Size ?? Vector2.Zero;
        for (int i = 0; i < shown.Length; i++)
        {
            int column = i % perLine, line = i / perLine;
            // Children are left-aligned in their column and centred in their line. With widths 100
            // and 60 and a gap of 10, a child 40 wide in column 1 has its middle at 100 + 10 + 20
            // = 130.
            float x = widths.Take(column).Sum() + column * gap.X + sizes[i].X / 2, y = heights.Take(line).Sum() + line * gap.Y + heights[line] / 2;
            // Converts distances from the top left corner, with y down, to a position around the
            // widget's middle, with y up. Without a widget the table extends right and down from
            // the object's origin.
            var middle = new Vector2(x - room.X / 2, room.Y / 2 - y);
            if (shown[i].Get<Widget>() is { } widget) widget.PutAt(middle);
            else shown[i].LocalPosition = new(middle, shown[i].LocalPosition.Z);
        }
        Repositioned.Run();
    }

    protected internal override void OnEnabled() => Reposition();
}

using System.Numerics;

namespace Engine;

/// <summary>
/// Arranges its active children from the upper left corner, with <see cref="perLine"/> of them in each line. Without a cell size, each
/// child uses its own size, and the others move up when it changes.
/// </summary>
[Order(Created = -50)]
public class Grid : Component, IArranges
{
    public Vector2 cell, gap;

    /// <summary>0 has no limit.</summary>
    public int perLine;

    /// <summary>True if it fills columns from the top instead of lines from the left.</summary>
    public bool isVertical;

    /// <summary>True if lines are centred in the rectangle.</summary>
    public bool centred;

    /// <summary>True if texts in a single line are reduced so that the line fits into the rectangle.</summary>
    public bool fitsWords;

    readonly List<(SceneObject Child, Vector2 Size)> shown = [];
    Vector2 room;

    /// <summary>Called after every new layout.</summary>
    public Handlers Repositioned { get; } = new();

    /// <summary>Sorts the children. Equal ones keep their order, and null keeps the order of the tree.</summary>
    public Comparison<SceneObject>? Order { get; set; }

    public virtual void Reposition()
    {
        if (fitsWords) FitWords();
        shown.Clear();
        foreach (var child in Object.Children)
            if (child.ActiveSelf) shown.Add((child, SizeOf(child)));
        room = Object.Get<Widget>()?.Size ?? Vector2.Zero;

        var row = Order is { } order ? [.. shown.OrderBy(entry => entry.Child, Comparer<SceneObject>.Create(order))] : shown;
        int most = perLine > 0 ? perLine : Math.Max(1, row.Count);
        float high = -gap[Across];
        for (int i = 0; i < row.Count; i += most) high += LineAt(row, i, most).Across + gap[Across];

        float across = centred ? (room[Across] - high) / 2 : 0;
        for (int i = 0; i < row.Count; i += most)
        {
            var line = LineAt(row, i, most);
            float along = centred ? (room[Along] - line.Along) / 2 : 0;
            for (int j = i; j < Math.Min(row.Count, i + most); j++)
            {
                var size = CellFor(row[j].Size);
                var middle = isVertical ? new Vector2(across + line.Across / 2, along + size.Y / 2) : new Vector2(along + size.X / 2, across + line.Across / 2);
                Put(row[j].Child, new(middle.X - room.X / 2, room.Y / 2 - middle.Y));
                along += size[Along] + gap[Along];
            }
            across += line.Across + gap[Across];
        }
        Object.GetAbove<ScrollView>()?.MeasureSoon();
        Repositioned.Run();
    }

    protected internal override void OnEnabled() => Reposition();

    void FitWords()
    {
        float free = (Object.Get<Widget>()?.Size.X ?? 0) + gap.X;
        int labels = 0;
        foreach (var child in Object.Children)
        {
            if (!child.ActiveSelf) continue;

            free -= gap.X;
            if (child.Get<Label>() is null) free -= SizeOf(child).X;
            else labels++;
        }
        foreach (var child in Object.Children)
            if (child.Get<Label>() is { } label) label.lineWidth = MathF.Max(1, free / Math.Max(1, labels));
    }

    int Along => isVertical ? 1 : 0;
    int Across => isVertical ? 0 : 1;

    void IArranges.Arrange()
    {
        if (cell == Vector2.Zero && HasChanged()) Reposition();
    }

    bool HasChanged()
    {
        var children = Object.Children; // an indexed loop does not allocate, and this runs in every frame
        int i = 0;
        for (int place = 0; place < children.Count; place++)
        {
            var child = children[place];
            if (!child.ActiveSelf) continue;
            if (i == shown.Count || shown[i] != (child, SizeOf(child))) return true;
            i++;
        }
        return i != shown.Count || room != (Object.Get<Widget>()?.PlacedSize ?? Vector2.Zero);
    }

    (float Along, float Across) LineAt(List<(SceneObject Child, Vector2 Size)> row, int first, int most)
    {
        float along = -gap[Along], across = 0;
        for (int i = first; i < Math.Min(row.Count, first + most); i++)
        {
            var size = CellFor(row[i].Size);
            along += size[Along] + gap[Along];
            across = MathF.Max(across, size[Across]);
        }
        return (along, across);
    }

    Vector2 CellFor(Vector2 own) => new(cell.X > 0 ? cell.X : own.X, cell.Y > 0 ? cell.Y : own.Y);

    static Vector2 SizeOf(SceneObject child) => child.Get<Widget>()?.Size ?? Vector2.Zero;

    void Put(SceneObject child, Vector2 middle)
    {
        if (child.Get<Widget>() is { } widget) widget.PutAt(middle);
        else child.LocalPosition = new(middle, child.LocalPosition.Z);
    }
}

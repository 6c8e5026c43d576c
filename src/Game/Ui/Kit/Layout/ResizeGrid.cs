namespace PexloGames;

/// <summary>A grid whose cells together fill the widget beside it.</summary>
public sealed class ResizeGrid : Grid
{
    /// <summary>0 stands for the number of children.</summary>
    public int itemsInRow;

    Widget? widget;

    public override void Reposition()
    {
        if ((widget = widget.Alive() ?? Object.Get<Widget>()) is not { } shared) return;

        Unhear(shared.Resized, Reposition);
        shared.Object.Get<Anchors>()?.Place();
        int items = Math.Max(1, itemsInRow > 0 ? itemsInRow : Object.Children.Count);
        if (isVertical) cell.Y = shared.Size.Y / items;
        else cell.X = shared.Size.X / items;
        base.Reposition();
        Hear(shared.Resized, Reposition);
    }
}

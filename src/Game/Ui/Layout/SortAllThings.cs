namespace PexloGames;

/// <summary>Lays out all grids and lists below it after a page was built.</summary>
public sealed class SortAllThings : Component
{
    static readonly Vector3 nudge = new(0, -0.01f, 0);

    [ByName]
    public void Sort(bool trueSort = false)
    {
        foreach (var grid in Object.GetAllBelow<Grid>()) grid.Reposition();
        foreach (var table in Object.GetAllBelow<Table>()) table.Reposition();
        ResetScrolls();
    }

    [ByName]
    public void ResetScrolls()
    {
        foreach (var list in Object.GetAllBelow<ScrollView>())
        {
            list.ResetPosition();
            if (list.CanMoveVertically) list.Momentum = nudge;
        }
    }
}

using System.Numerics;

namespace PexloGames;

/// <summary>Shows on which side a row of goods goes on, and brings the next ones into view.</summary>
public sealed class ShelfArrows : Component
{
    public ScrollView shelf = null!;
    public Button before = null!, next = null!;

    /// <summary>How far one click leads.</summary>
    public float step = 700;

    protected override void OnCreated()
    {
        before.Clicks.Add(() => Glide(step));
        next.Clicks.Add(() => Glide(-step));
    }

    protected override void LateTick()
    {
        before.Object.ActiveSelf = shelf.HasMoreToTheLeft;
        next.Object.ActiveSelf = shelf.HasMoreToTheRight;
    }

    void Glide(float way) => shelf.GlideTo(shelf.Scrolled + new Vector2(way, 0));
}

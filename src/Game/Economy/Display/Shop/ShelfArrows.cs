using System.Numerics;

namespace PexloGames;

/// <summary>Arrows beside a row of goods. They show where it continues, and scroll it.</summary>
public sealed class ShelfArrows : Component
{
    public ScrollView shelf = null!;
    public Button before = null!, next = null!;

    /// <summary>How far one click scrolls.</summary>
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

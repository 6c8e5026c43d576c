using System.Numerics;

namespace Engine;

/// <summary>Scrolls the view around it so that one child is in the middle: a chosen one, or the nearest when scrolling ends.</summary>
public sealed class CentreOnChild : Component, IArranges
{
    public float springStrength = 8;

    /// <summary>A flick over this distance moves on to the next child.</summary>
    public float nextPageThreshold;

    Vector3 before;

    public SceneObject? Centred { get => field.Alive(); private set; }

    public Handlers Finished { get; } = new();

    public void CentreOn(SceneObject child)
    {
        Centred = child;
        if (Object.GetAbove<ScrollView>() is not { } list) return;

        var spring = list.Object.Get<SpringPanel>() ?? list.Object.Add<SpringPanel>();
        var offset = list.Object.PointFromWorld(child.Position);
        var way = new Vector2(list.horizontal ? offset.X : 0, list.vertical ? offset.Y : 0);
        spring.target = new(list.Within(list.Scrolled - way), 0);
        spring.strength = springStrength;
        spring.Finished.Set(Finished.Run);
        spring.Enabled = true;
    }

    /// <summary>Scrolls to the nearest child, or to the next one after a flick.</summary>
    public void Recentre()
    {
        if (Object.GetAbove<ScrollView>() is not { } list) return;

        SceneObject[] children = [.. Object.Children.Where(child => child.IsActive)];
        if (children.Length == 0) return;

        int nearest = Array.IndexOf(children, children.MinBy(child => Vector3.Distance(child.Position, list.Object.Position)));
        if (nextPageThreshold > 0 && children[nearest] == Centred && before.Length() * 10 > nextPageThreshold)
            nearest = Math.Clamp(nearest + (before.X < 0 || before.Y > 0 ? 1 : -1), 0, children.Length - 1);
        CentreOn(children[nearest]);
    }

    /// <summary>Starts when the player releases the list.</summary>
    void IArranges.Arrange()
    {
        if (Object.GetAbove<ScrollView>() is not { } list) return;

        if (list.Momentum != Vector3.Zero && !Input.PointerIsHeld)
        {
            before = list.Momentum;
            list.Momentum = Vector3.Zero;
            Recentre();
        }
    }
}

using System.Numerics;

namespace Engine;

/// <summary>Moves its object to a position in its parent, or scrolls the view beside it, and disables itself on arrival.</summary>
public sealed class SpringPanel : Component, IArranges
{
    public Vector3 target;
    public float strength = 8;

    public Handlers Finished { get; } = new();

    void IArranges.Arrange()
    {
        var list = Object.Get<ScrollView>();
        var place = list is null ? Object.LocalPosition : new Vector3(list.Scrolled, 0);
        var next = Vector3.Lerp(place, target, 1 - MathF.Exp(-strength * Time.RealDelta));
        bool isThere = Vector3.Distance(next, target) < 0.5f;
        if (isThere) next = target;

        if (list is null) Object.LocalPosition = next;
        else list.Scrolled = new(next.X, next.Y);
        if (!isThere) return;

        Enabled = false;
        Finished.Run();
    }
}

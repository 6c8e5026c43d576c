/*
 * Picks the object that a touch reaches by testing the colliders against the point as each
 * Interface sees it. At filters them by Covers, TakesTouches and IsShown, and keeps the candidate
 * that IsBefore ranks in front of the best so far. Panel depth decides first, then the widget's
 * own depth, then the place in the tree. Nothing is cached, so each call looks at the objects
 * anew.
 */
using System.Numerics;

namespace Engine;

/// <summary>Finds the front-most widget at a point of the screen, in the order in which widgets are drawn.</summary>
static class TouchFinder
{
    public static SceneObject? At(Vector2 screenPoint)
    {
        WidgetCollider? best = null;
        foreach (var root in Objects.All<Interface>())
        {
            var point = root.FromScreen(screenPoint);
            foreach (var collider in Objects.All<WidgetCollider>())
                if (collider.Enabled && collider.Covers(point) && collider.TakesTouches && IsShown(collider.Object, point) && IsBefore(collider, best))
                    best = collider;
        }
        return best.Alive()?.Object;
    }

    static bool IsBefore(WidgetCollider one, WidgetCollider? other) => other is null || IsInFront(one.Object, other.Object);

    /// <summary>False for widgets that are transparent or clipped at this point.</summary>
    static bool IsShown(SceneObject o, Vector3 point)
    {
        bool isInside = false;
        for (SceneObject? next = o; next.Alive() is { } here; next = here.Parent)
        {
            if (here.Get<Widget>() is { alpha: <= 0 } || here.Get<Panel>() is { alpha: <= 0 }) return false;
            // A panel clips only what lies below it, not a widget on its own object.
            if (here != o && here.Get<Panel>() is { clip: true } panel && !panel.WorldRect.Contains(new(point.X, point.Y))) return false;
            isInside |= here.Get<Interface>() is not null;
        }
        return isInside;
    }

    static bool IsInFront(SceneObject a, SceneObject b)
    {
        int byPanel = PanelDepth(a).CompareTo(PanelDepth(b)), byDepth = Depth(a).CompareTo(Depth(b));
        return byPanel != 0 ? byPanel > 0 : byDepth != 0 ? byDepth > 0 : IsLater(a, b);
    }

    static int PanelDepth(SceneObject o)
    {
        // Null keeps "no panel" apart from negative depths: panels of -5 and -3 give -3, none
        // gives 0.
        int? deepest = null;
        for (SceneObject? next = o; next.Alive() is { } here; next = here.Parent)
            if (here.Get<Panel>() is { } panel) deepest = Math.Max(deepest ?? int.MinValue, panel.depth);
        return deepest ?? 0;
    }

    static int Depth(SceneObject o) => o.Get<Widget>()?.depth ?? 0;

    /// <summary>True if a comes after b in the order of the tree.</summary>
    static bool IsLater(SceneObject a, SceneObject b)
    {
        // Lifts the deeper object to the other's level: levels 4 and 2 move a up twice and leave
        // b. If they then meet, one contained the other, and the deeper one is in front.
        int deeper = Level(a) - Level(b);
        for (int i = 0; i < deeper; i++) a = a.Parent!;
        for (int i = 0; i < -deeper; i++) b = b.Parent!;
        if (a == b) return deeper > 0;

        while (a.Parent != b.Parent) (a, b) = (a.Parent!, b.Parent!);
        return a.SiblingIndex > b.SiblingIndex;
    }

    static int Level(SceneObject o) => o.Parent.Alive() is { } parent ? Level(parent) + 1 : 0;
}

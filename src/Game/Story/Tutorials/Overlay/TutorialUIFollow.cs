namespace PexloGames;

/// <summary>Moves a tutorial's text and marker, in interface units. It also works while the game is paused.</summary>
public static partial class TutorialUIFollow
{
    const float near = 0.001f, faint = 0.5f, fingertip = 56;

    /// <summary>Moves the object towards the target, but no closer than the distance.</summary>
    public static void UpdatePosition(Vector3 targetPos, SceneObject objectToUpdate, float offsetDistance, float moveSpeed)
    {
        var way = (targetPos - objectToUpdate.Position) with { Z = 0 };
        if (way.LengthSquared() < near) return;

        Approach(objectToUpdate, objectToUpdate.Position + way.Normalised() * (way.Length() - offsetDistance), moveSpeed);
    }

    /// <summary>Moves the object to a place beside the target. The vector gives the direction and multiplies the distance.</summary>
    public static void UpdatePointFromDirection(Vector3 targetPos, SceneObject objectToUpdate, Vector3 dir, float offsetDistance, float moveSpeed)
    {
        var way = dir with { Z = 0 };
        if (way.LengthSquared() < near) return;

        Approach(objectToUpdate, targetPos + way.Normalised() * (way.Length() - offsetDistance), moveSpeed);
    }

    public static void ResetPosAndRot(SceneObject objectToReset) =>
        (objectToReset.LocalPosition, objectToReset.LocalRotation) = (Vector3.Zero, Quaternion.Identity);

    /// <summary>The position on the screen where the player sees the object, or null if he does not see it.</summary>
    public static Vector3? PlaceOnScreen(SceneObject thing)
    {
        if (!thing.IsActive) return null;
        if (PlayerScreen.IsOnPage(thing)) return IsUncovered(thing) ? thing.Position : null;
        if (!PlayerScreen.IsWorldInSight || UIFramework.Instance?.uiCamera is not { } screen
            || MainSceneUIManager.Instance?.CurrentView?.viewCamera.Alive() is not { } eye)
            return null;

        var point = eye.ToViewport(thing.Position);
        return point.Z > 0 && UIFollowTarget.IsInsideViewportBoundsXY(point) ? screen.FromViewport(point) with { Z = 0 } : null;
    }

    /// <summary>Objects in the world count as large as a fingertip.</summary>
    public static Vector2 SizeOnScreen(SceneObject thing) => thing.Get<Widget>() is { } widget ? widget.Size * thing.LocalScale.X : new(fingertip);

    static bool IsUncovered(SceneObject widget)
    {
        if (MainSceneUIManager.Instance?.CurrentPopup is { } popup && widget.GetAbove<PopupWindow>() != popup) return false;

        for (SceneObject? next = widget; next.Alive() is { } here; next = here.Parent)
            if (here.Get<Widget>() is { alpha: < faint } || here.Get<Panel>() is { alpha: < faint } || here.Get<UIFollowTarget>() is { IsVisible: false })
                return false;
        return true;
    }

    static void Approach(SceneObject moved, Vector3 goal, float speed)
    {
        var way = goal with { Z = moved.Position.Z } - moved.Position;
        float most = speed * Time.RealDelta;
        moved.Position += way.Length() <= most ? way : way.Normalised() * most;
    }
}

namespace PexloGames;

/// <summary>Marks a part of the interface that signs over animals, menu wheels and tutorial texts must not cover.</summary>
public sealed class StaysUncovered : Component
{
    const float margin = 6;

    /// <summary>True if a tutorial text may cover it in order to stay beside its target.</summary>
    public bool yieldsToTutorials;

    /// <summary>Replaces the list's content with the rectangles of all visible parts, except those of one widget.</summary>
    public static void Collect(List<Rect> places, bool forTutorial = false, UIFollowHide? except = null)
    {
        places.Clear();
        foreach (var part in Objects.All<StaysUncovered>())
            if (part.IsActive && !(forTutorial && part.yieldsToTutorials) && part.Object.Get<Widget>() is { } widget
                && (except is null || part.Object.GetAbove<UIFollowHide>() != except))
                places.Add(FreePlace.Around(part.Object.Position, widget.Size + new Vector2(2 * margin)));
    }
}

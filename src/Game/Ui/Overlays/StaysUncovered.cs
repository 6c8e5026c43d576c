namespace PexloGames;

/// <summary>A fixed part of the screen. What floats about, signs over animals and the words of a tutorial, keeps off it.</summary>
public sealed class StaysUncovered : Component
{
    const float margin = 6;

    /// <summary>A tutorial may cover it, to stay next to what it is about.</summary>
    public bool yieldsToTutorials;

    /// <summary>Fills the list anew with the places of those that show.</summary>
    public static void Collect(List<Rect> places, bool forTutorial = false)
    {
        places.Clear();
        foreach (var part in Objects.All<StaysUncovered>())
            if (part.IsActive && !(forTutorial && part.yieldsToTutorials) && part.Object.Get<Widget>() is { } widget)
                places.Add(FreePlace.Around(part.Object.Position, widget.Size + new Vector2(2 * margin)));
    }
}

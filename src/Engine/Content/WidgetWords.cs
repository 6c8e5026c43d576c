namespace Engine;

/// <summary>Chooses the type of an object's widget by its properties.</summary>
static class WidgetWords
{
    /// <summary>A sprite for <c>sprite</c>, a label for <c>text</c>.</summary>
    public static Type? KindFor(List<KeyValuePair<string, ContentNode>> words) =>
        words.Exists(static word => word.Key == "sprite") ? typeof(Sprite)
        : words.Exists(static word => word.Key == "text") ? typeof(Label)
        : null;
}

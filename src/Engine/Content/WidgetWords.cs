namespace Engine;

/// <summary>Which widget an object gets by its small words.</summary>
static class WidgetWords
{
    /// <summary>A picture if the words say <c>sprite</c>, a label if they say <c>text</c>.</summary>
    public static Type? KindFor(List<KeyValuePair<string, ContentNode>> words) =>
        words.Exists(static word => word.Key == "sprite") ? typeof(Sprite)
        : words.Exists(static word => word.Key == "text") ? typeof(Label)
        : null;
}

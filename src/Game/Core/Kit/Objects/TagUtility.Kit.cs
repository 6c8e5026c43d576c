namespace PexloGames;

public static partial class TagUtility
{
    /// <summary>The name of a tag, or null if the number has none.</summary>
    public static string? TagName(Tags tag) => Enum.GetName(tag);

    public static SceneObject? FindClosestGameObjectWithTag(SceneObject transform, Tags tag) => transform.FindClosestGameObjectWithTag(tag.ToString());
}

namespace PexloGames;

public static class TagUtility
{
    /// <summary>The name of a tag, or null if the number has none.</summary>
    public static string? TagName(Tags tag) => Enum.GetName(tag);

    /// <summary>The tag of places where a resource is found: the resource's name without blanks.</summary>
    public static string GetTagForResourceName(string resourceName) => resourceName == "Premium Ember" ? nameof(Tags.PremiumEmber) : resourceName;

    public static SceneObject? FindGameObjectWithTag(Tags tag) => Objects.FirstWithTag(tag.ToString());
    public static SceneObject[] FindGameObjectsWithTag(Tags tag) => [.. Objects.WithTag(tag.ToString())];
    public static SceneObject? FindClosestGameObjectWithTag(SceneObject transform, Tags tag) => transform.FindClosestGameObjectWithTag(tag.ToString());
}

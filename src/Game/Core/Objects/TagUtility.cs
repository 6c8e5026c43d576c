namespace PexloGames;

public static class TagUtility
{
    /// <summary>Null for a number that is no tag.</summary>
    public static string? TagName(Tags tag) => Enum.GetName(tag);

    /// <summary>The places where a resource is found carry its name, but for one with a blank in it.</summary>
    public static string GetTagForResourceName(string resourceName) => resourceName == "Premium Ember" ? nameof(Tags.PremiumEmber) : resourceName;

    public static SceneObject? FindGameObjectWithTag(Tags tag) => Objects.FirstWithTag(tag.ToString());
    public static SceneObject[] FindGameObjectsWithTag(Tags tag) => [.. Objects.WithTag(tag.ToString())];
    public static SceneObject? FindClosestGameObjectWithTag(SceneObject transform, Tags tag) => transform.FindClosestGameObjectWithTag(tag.ToString());
}

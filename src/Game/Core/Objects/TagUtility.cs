namespace PexloGames;

public static partial class TagUtility
{
    /// <summary>The tag of places where a resource is found: the resource's name without blanks.</summary>
    public static string GetTagForResourceName(string resourceName) => resourceName == "Premium Ember" ? nameof(Tags.PremiumEmber) : resourceName;

    public static SceneObject? FindGameObjectWithTag(Tags tag) => Objects.FirstWithTag(tag.ToString());
    public static SceneObject[] FindGameObjectsWithTag(Tags tag) => [.. Objects.WithTag(tag.ToString())];
}

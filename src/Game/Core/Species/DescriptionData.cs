namespace PexloGames;

/// <summary>The texts about a species.</summary>
public sealed class DescriptionData : DataAsset
{
    public string headingTerm = "", subHeadingTerm = "", descriptionTerm = "";
}

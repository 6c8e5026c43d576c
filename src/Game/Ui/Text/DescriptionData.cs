namespace PexloGames;

/// <summary>What is written about a species.</summary>
public sealed class DescriptionData : DataAsset
{
    public string headingTerm = "", subHeadingTerm = "", descriptionTerm = "";
}

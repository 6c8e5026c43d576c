namespace PexloGames;

/// <summary>What the player has found out about making things.</summary>
[Unfinished("nothing is researched")]
public sealed class ResearchContainer : DataAsset
{
    /// <summary>With the number of the research.</summary>
    public event Action<int>? OnResearchCompleted { add { } remove { } }

    public bool HasCompletedResearch(int researchID) => false;
}

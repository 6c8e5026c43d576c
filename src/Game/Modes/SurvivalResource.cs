namespace PexloGames;

/// <summary>Something that runs out, like food.</summary>
[Unfinished("it lasts for ever")]
public sealed class SurvivalResource
{
    /// <summary>0 is empty.</summary>
    public float value { get; set; } = 1;
}

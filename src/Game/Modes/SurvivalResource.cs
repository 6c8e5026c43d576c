namespace PexloGames;

/// <summary>Something that runs out, like food.</summary>
[Unfinished("it lasts for ever")]
public sealed class SurvivalResource
{
    public const float FOOD_ON_BASIC_ATTACK = 5;

    public void Add(float amount, bool resetTime) { }

    /// <summary>0 is empty.</summary>
    public float value { get; set; } = 1;
}

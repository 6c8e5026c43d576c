namespace PexloGames;

/// <summary>An animation and the weight with which it is chosen.</summary>
public readonly struct WeightedCharacterAnimData
{
    public ICharacterAnimation characterAnimation { get; }
    public int weight { get; }

    public WeightedCharacterAnimData(ICharacterAnimation characterAnimation, int weight)
    {
        if (weight < 1) throw new IndexOutOfRangeException("animation weight cannot be less than 1");
        (this.characterAnimation, this.weight) = (characterAnimation, weight);
    }
}

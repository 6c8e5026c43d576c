namespace PexloGames;

public partial class NameUIInputRandomizer
{
    /// <summary>The character that the name is for.</summary>
    public CharacterAppearance? characterAppearance;

    public void Initialize(CharacterAppearance charAppearance) => characterAppearance = charAppearance;
}

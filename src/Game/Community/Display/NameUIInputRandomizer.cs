namespace PexloGames;

/// <summary>Puts a suggested name into the input field.</summary>
public sealed class NameUIInputRandomizer : Component
{
    public TextInput uiInput = null!;

    /// <summary>The character that the name is for.</summary>
    public CharacterAppearance? characterAppearance;

    public void Initialize(CharacterAppearance charAppearance) => characterAppearance = charAppearance;

    [ByName]
    public void AssignRandomNameToLabel() =>
        uiInput.Value = FixedPlayerNames.GetRandomFirstAndLastName(FixedPlayerNames.RandomNames, FixedPlayerNames.RandomNames);
}

namespace PexloGames;

/// <summary>Suggests a name where the player may write his own.</summary>
public sealed class NameUIInputRandomizer : Component
{
    public TextInput uiInput = null!;

    /// <summary>The person that gets the name.</summary>
    public CharacterAppearance? characterAppearance;

    public void Initialize(CharacterAppearance charAppearance) => characterAppearance = charAppearance;

    [ByName]
    public void AssignRandomNameToLabel() =>
        uiInput.Value = FixedPlayerNames.GetRandomFirstAndLastName(FixedPlayerNames.RandomNames, FixedPlayerNames.RandomNames);
}

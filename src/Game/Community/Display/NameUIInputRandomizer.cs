namespace PexloGames;

/// <summary>Puts a suggested name into the input field.</summary>
public sealed partial class NameUIInputRandomizer : Component
{
    public TextInput uiInput = null!;

    [ByName]
    public void AssignRandomNameToLabel() =>
        uiInput.Value = FixedPlayerNames.GetRandomFirstAndLastName(FixedPlayerNames.RandomNames, FixedPlayerNames.RandomNames);
}

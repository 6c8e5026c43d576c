namespace PexloGames;

/// <summary>Says in the field how long a name has to be, until it is.</summary>
public sealed class NameLengthNote : Component
{
    const string term = "Name_Shortest";

    public TextInput input = null!;
    public Label label = null!;

    protected override void OnStarted() => DynamicLocalizedUILabel.On(label).SetTextFromTerm("LETTERS", Terms.Number(NameRules.ShortestName), term);

    protected override void Tick() => label.Enabled = NameRules.IsTooShort(input.Value);
}

namespace PexloGames;

/// <summary>Shows which keys do something.</summary>
public sealed class KeySign : Component
{
    public string[] actions = [];

    protected override void OnCreated() => Object.Get<Label>()!.text = string.Join("  ", actions.Select(KeyBindings.SignOf));
}

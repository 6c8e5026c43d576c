namespace PexloGames;

/// <summary>Shows which keys do something, in the player's language.</summary>
public sealed class KeySign : Component
{
    public string[] actions = [];

    protected override void OnEnabled()
    {
        HearWhileOn(Languages.Changed, Write);
        Write();
    }

    void Write() => Object.Get<Label>()!.text = string.Join("  ", actions.Select(static action => Terms.Say(KeyBindings.SignOf(action))));
}

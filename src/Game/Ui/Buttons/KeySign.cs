namespace PexloGames;

/// <summary>Shows which keys do something, in the player's language and on his keyboard.</summary>
public sealed class KeySign : Component
{
    const float roomBesideWord = 10;

    public string[] actions = [];

    float usualWidth;

    protected override void OnCreated() => usualWidth = Plate.width;

    protected override void OnEnabled()
    {
        HearWhileOn(Languages.Changed, Write);
        Write();
    }

    Widget Plate => Object.Parent!.Get<Widget>()!;

    /// <summary>Where a letter is expected, there may be a word.</summary>
    void Write()
    {
        var label = Object.Get<Label>()!;
        label.text = string.Join("  ", actions.Select(static action => Terms.Say(KeyBindings.SignOf(action))));
        Plate.width = label.text.Length == 1 ? usualWidth : MathF.Max(usualWidth, label.WrittenSize.X + roomBesideWord);
    }
}

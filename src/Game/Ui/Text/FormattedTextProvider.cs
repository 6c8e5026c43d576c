namespace PexloGames;

/// <summary>Writes how much the player has of what he needs, in the colour that says whether it is enough.</summary>
public sealed class FormattedTextProvider : Component
{
    static readonly PerGame<FormattedTextProvider?> instance = new(() => null);

    /// <summary>Colours of what the player lacks and has, as RRGGBBAA in hexadecimal.</summary>
    public string NeedMoreColourCode = "FFFFFFFF", HaveEnoughColorCode = "FFFFFFFF";

    public static FormattedTextProvider? Instance => instance.Value.Alive();

    public string GetQuantityRequiredText(int haveCount, int needCount) =>
        $"[{(haveCount < needCount ? NeedMoreColourCode : HaveEnoughColorCode)}]{Math.Min(haveCount, needCount)}/{needCount}[-]";

    protected override void OnCreated() => instance.Value = this;
}

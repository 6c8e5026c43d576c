namespace PexloGames;

/// <summary>Formats an amount that the player has and the one he needs. The colour says whether it is enough.</summary>
public sealed class FormattedTextProvider : Component
{
    static readonly PerGame<FormattedTextProvider?> instance = new(() => null);

    /// <summary>The two colours, as RRGGBBAA in hexadecimal.</summary>
    public string NeedMoreColourCode = "FFFFFFFF", HaveEnoughColorCode = "FFFFFFFF";

    public static FormattedTextProvider? Instance => instance.Value.Alive();

    public string GetQuantityRequiredText(int haveCount, int needCount) =>
        $"[{(haveCount < needCount ? NeedMoreColourCode : HaveEnoughColorCode)}]{Math.Min(haveCount, needCount)}/{needCount}[-]";

    protected override void OnCreated() => instance.Value = this;
}

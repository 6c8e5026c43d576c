namespace Engine;

/// <summary>
/// Keeps the label beside it in the player's language. What content writes into a label gets one by itself. Disabled, the label keeps
/// its text.
/// </summary>
public sealed class LocalisedLabel : Component
{
    public string term = "";

    /// <summary>Shown at once; one that does not exist shows as it is.</summary>
    public string Term
    {
        get => term;
        set
        {
            term = value;
            Refresh();
        }
    }

    public void Refresh()
    {
        if (!Enabled || term == "" || Object.Get<Label>() is not { } label) return;

        string text = Terms.Say(term);
        label.text = Object.Get<TermParameters>()?.PutInto(text) ?? text;
    }

    protected internal override void OnEnabled() => Refresh();
}

namespace Engine;

/// <summary>
/// Keeps the label beside it in the player's language. What content writes into a label gets one by itself. Disabled, or after somebody
/// else has written into it, the label keeps its text.
/// </summary>
public sealed class LocalisedLabel : Component
{
    public string term = "";

    string? written;

    /// <summary>Shown at once; one that does not exist shows as it is.</summary>
    public string Term
    {
        get => term;
        set
        {
            (term, written) = (value, null);
            Refresh();
        }
    }

    /// <summary>False if the text is somebody else's.</summary>
    public bool Refresh()
    {
        if (!Enabled || term == "" || Object.Get<Label>() is not { } label || written is not null && label.text != written) return false;

        string text = Terms.Say(term);
        label.text = written = Object.Get<TermParameters>()?.PutInto(text) ?? text;
        return true;
    }

    protected internal override void OnEnabled() => Refresh();
}

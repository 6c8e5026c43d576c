namespace Engine;

/// <summary>
/// Translates the text of the label beside it. It is added automatically to labels with a text in content. The label keeps its text if this
/// component is disabled, or if other code has changed the text.
/// </summary>
public sealed class LocalisedLabel : Component
{
    public string term = "";

    string? written;

    /// <summary>The term to show. An unknown one is shown as it is.</summary>
    public string Term
    {
        get => term;
        set
        {
            term = value;
            written = null;
            Refresh();
        }
    }

    /// <summary>Returns false if the text was not written by this component.</summary>
    public bool Refresh()
    {
        if (!Enabled || term == "" || Object.Get<Label>() is not { } label || written is not null && label.text != written) return false;

        string text = Terms.Say(term);
        label.text = written = Object.Get<TermParameters>()?.PutInto(text) ?? text;
        return true;
    }

    protected internal override void OnEnabled() => Refresh();
}

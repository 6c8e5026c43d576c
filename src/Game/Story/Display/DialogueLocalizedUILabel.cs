namespace PexloGames;

/// <summary>A label for the lines of a conversation. It translates them and fills in names.</summary>
public sealed class DialogueLocalizedUILabel : DynamicLocalizedUILabel
{
    public override void SetTextFromTerm(string term) => base.SetTextFromTerm(DialogueManager.Say(term));
}

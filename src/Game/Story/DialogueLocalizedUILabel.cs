namespace PexloGames;

/// <summary>Writes what somebody says, in the player's language and with the names that belong into it.</summary>
public sealed class DialogueLocalizedUILabel : DynamicLocalizedUILabel
{
    public override void SetTextFromTerm(string term) => base.SetTextFromTerm(DialogueManager.Instance?.keywordReplace.CheckIfReplaceable(Terms.Say(term)) ?? term);
}

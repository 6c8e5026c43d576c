namespace PexloGames;

/// <summary>For keys that have a button only in the view from behind.</summary>
public sealed class FromAboveAnswer : KeyAnswer
{
    protected override bool IsWithoutButtons => PlayerScreen.IsShowingView(ViewNames.Main);
}

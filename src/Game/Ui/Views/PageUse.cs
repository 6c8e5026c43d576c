namespace PexloGames;

/// <summary>
/// Watches whether the player goes on using a page after he has done what he came for. It begins with the press that has done it: another one on the same
/// button is only one too many. Who has left the page and opens it again wants to be there.
/// </summary>
public sealed class PageUse
{
    readonly SceneObject? doneWith = Pointer.Hovered;

    public bool GoesOn => PlayerScreen.IsShowingView(ViewNames.Follow)
        || Input.PointerWentDown && Pointer.Hovered is { } pressed && pressed != doneWith && pressed.Get<Button>() is not null;
}

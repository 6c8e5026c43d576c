namespace PexloGames;

/// <summary>A page of the menu, in the frame that all pages share. The world rests below it.</summary>
public class MenuView : UIView
{
    public MenuUIParent menuUIParent = null!;
    public string menuTitle = "";

    public override void Show()
    {
        if (SoundManager.Instance is { } sounds)
        {
            sounds.AllowMovementSounds(false);
            sounds.PlayForwardButton();
        }
        MainSceneUIManager.Instance?.DisableViewNavigationAndOverlayUI();
        base.Show();
        menuUIParent.ShowPage(menuTitle);
    }

    public override void Hide(IReadOnlyList<UIParent>? parentsToIgnore)
    {
        if (SoundManager.Instance is { } sounds)
        {
            sounds.AllowMovementSounds(true);
            sounds.PlayBackButton();
        }
        base.Hide(parentsToIgnore);
        MainSceneUIManager.Instance?.EnableViewNavigationAndOverlayUI();
    }
}

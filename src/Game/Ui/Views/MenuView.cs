namespace PexloGames;

/// <summary>A page of the menu, in the frame that all pages share. The world rests below it.</summary>
public class MenuView : UIView
{
    const float pageCoversAfter = 0.8f;

    public MenuUIParent menuUIParent = null!;
    public string menuTitle = "";

    Routine? covering;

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
        covering = After(Wait.RealSeconds(pageCoversAfter), () => DrawWorld(false));
    }

    public override void Hide(IReadOnlyList<UIParent>? parentsToIgnore)
    {
        Stop(covering);
        DrawWorld(true);
        if (SoundManager.Instance is { } sounds)
        {
            sounds.AllowMovementSounds(true);
            sounds.PlayBackButton();
        }
        base.Hide(parentsToIgnore);
        MainSceneUIManager.Instance?.EnableViewNavigationAndOverlayUI();
    }

    /// <summary>What nobody can see behind the page costs nothing. A page with a camera of its own keeps it.</summary>
    void DrawWorld(bool draws)
    {
        if (viewCamera.Alive() is { } camera && camera == GameCamera.Instance?.Camera) camera.Enabled = draws;
    }
}

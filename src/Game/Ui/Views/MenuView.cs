namespace PexloGames;

/// <summary>A page of the menu, in the frame that all pages share. The world rests below it.</summary>
public class MenuView : UIView
{
    const float pageCoversAfter = 0.8f;

    public MenuUIParent menuUIParent = null!;
    public string menuTitle = "";

    double shownSince;

    /// <summary>What nobody can see behind the page costs nothing. A page with a camera of its own keeps it.</summary>
    public bool HidesWorld => Showing && viewCamera.Alive() == GameCamera.Instance?.Camera && Time.RealSinceStart - shownSince > pageCoversAfter;

    public override void Show()
    {
        if (SoundManager.Instance is { } sounds)
        {
            sounds.AllowMovementSounds(false);
            sounds.PlayForwardButton();
        }
        base.Show();
        shownSince = Time.RealSinceStart;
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
    }
}

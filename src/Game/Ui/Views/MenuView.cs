namespace PexloGames;

/// <summary>A menu page in the shared frame. The world rests while it is open.</summary>
public class MenuView : UIView
{
    const float secondsToCover = 0.8f;

    public MenuUIParent menuUIParent = null!;
    public string menuTitle = "";

    double shownSince;

    /// <summary>True when the page covers the world, which need not be drawn then. A page with a camera of its own still needs it.</summary>
    public bool HidesWorld => Showing && viewCamera.Alive() == GameCamera.Instance?.Camera && Time.RealSinceStart - shownSince > secondsToCover;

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

    /// <summary>Whoever leaves for another room from here never closes the page.</summary>
    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (Showing) SoundManager.Instance?.AllowMovementSounds(true);
    }
}

namespace PexloGames;

/// <summary>The button that skips a cutscene.</summary>
public sealed class CutsceneSkipper : Component
{
    static readonly PerGame<CutsceneSkipper?> instance = new(() => null);

    public Button skipButton = null!;

    public static CutsceneSkipper? Instance => instance.Value.Alive();

    /// <summary>The latest cutscene that can be skipped.</summary>
    TimelineCutscene? currentCutscene { get => field.Alive(); set; }

    public void ShowForCutscene(TimelineCutscene cutscene)
    {
        Unhear(currentCutscene?.CutsceneFinished, HideSkipButton);
        currentCutscene = cutscene;
        Hear(cutscene.CutsceneFinished, HideSkipButton);
        skipButton.Object.ActiveSelf = true;
    }

    [ByName]
    public void SkipButtonCallback()
    {
        if (currentCutscene is { } cutscene) cutscene.SkipCutscene();
        else HideSkipButton();
    }

    public void HideSkipButton()
    {
        Unhear(currentCutscene?.CutsceneFinished, HideSkipButton);
        skipButton.Object.ActiveSelf = false;
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this)) Objects.Destroy(Object);
    }

    protected override void OnStarted() => skipButton.Clicks.Add(SkipButtonCallback);
}

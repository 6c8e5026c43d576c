namespace PexloGames;

/// <summary>Ends a cutscene as soon as its timeline switches this on.</summary>
public sealed class FinishCutscene : Component
{
    public TimelineCutscene? cutscene;

    protected override void OnEnabled() => cutscene.Alive()?.SkipCutscene();
}

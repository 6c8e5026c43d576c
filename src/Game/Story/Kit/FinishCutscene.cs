namespace PexloGames;

/// <summary>Ends a cutscene when its timeline enables this object.</summary>
public sealed class FinishCutscene : Component
{
    public TimelineCutscene? cutscene;

    protected override void OnEnabled() => cutscene.Alive()?.SkipCutscene();
}

namespace PexloGames;

public partial class LoadingScreenController
{
    /// <summary>Fades the first screen into the one with a model on a turntable.</summary>
    public void DoApplicationToGameTransition() => Play(Tweens.Sequence()
        .Append(policyLabel.FadeTo(0, 1).With(Ease.InOutCirc))
        .Join(loadbarPanel.FadeTo(0, 1).With(Ease.InOutCirc))
        .Wait(0.33f)
        .Append(heroPanel.FadeTo(0, 1).With(Ease.InOutCirc))
        .Append(zoneTransitionPanel.FadeTo(1, 1).With(Ease.InOutCirc))
        .Do(() => ShowTurntable(true)));

    public void DestroyInstance() => Objects.Destroy(Object);
}

namespace PexloGames;

/// <summary>Every click gives the sprite beside it the next of several alpha values.</summary>
public sealed class ToggleEffectSteppedAlpha : GraphicEffectBase, IButtonEffect
{
    const float seconds = 0.33f;

    public int currStep, maxSteps = 3;

    /// <summary>The alpha value of each step.</summary>
    public float[] stepValues = [];

    public void PressEffect(bool isImmediate) => Fade();
    public void ReleaseEffect(bool isImmediate) => Fade();

    public void ClickEffect(bool isImmediate)
    {
        IncrementStep();
        Fade();
    }

    public void IncrementStep() => currStep = currStep + 1 == maxSteps ? 0 : currStep + 1;

    protected override void OnStarted()
    {
        if (currStep < stepValues.Length && Object.Get<Sprite>() is { } sprite) sprite.alpha = stepValues[currStep];
    }

    void Fade()
    {
        Tweens.Kill(Id);
        if (currStep < stepValues.Length) Object.Get<Sprite>()?.FadeTo(stepValues[currStep], seconds).With(Ease.OutExpo).As(Id);
    }
}

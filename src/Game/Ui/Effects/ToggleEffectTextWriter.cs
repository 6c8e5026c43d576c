namespace PexloGames;

/// <summary>Writes the text of a label letter by letter when it opens.</summary>
public sealed class ToggleEffectTextWriter : GraphicEffectBase, IToggleEffect
{
    const float fadeSeconds = 0.1f, secondsPerLetter = 0.01f;

    string cachedText = "";

    /// <summary>Has to be called after the text of the label has changed.</summary>
    public void CacheText() => cachedText = Object.Get<Label>()?.text ?? "";

    public void OpenEffect(bool isImmediate)
    {
        Tweens.Kill(Id);
        if (Object.Get<Label>() is not { } label) return;

        label.text = "";
        Tweens.Sequence().Insert(0, label.FadeTo(1, fadeSeconds)).Insert(0, label.TypeTo(cachedText, cachedText.Length * secondsPerLetter)).As(Id);
    }

    public void CloseEffect(bool isImmediate)
    {
        Tweens.Kill(Id);
        if (Object.Get<Label>() is { } label) Tweens.Along(_ => label.alpha = 0, fadeSeconds, label).As(Id);
    }

    protected override void OnStarted() => CacheText();
}

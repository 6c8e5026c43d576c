namespace PexloGames;

/// <summary>A label that writes itself when it opens.</summary>
[Unfinished("it shows all at once")]
public sealed class ToggleEffectTextWriter : GraphicEffectBase, IToggleEffect
{
    /// <summary>After the label's text has changed.</summary>
    public void CacheText() { }

    [ByName] public void OpenEffect(bool isImmediate) { }
    [ByName] public void CloseEffect(bool isImmediate) { }
}

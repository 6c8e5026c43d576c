namespace PexloGames;

/// <summary>A group that effects bring in and out.</summary>
[Unfinished("nothing moves yet")]
public class GraphicEffectUIParent : UIParent
{
    [ByName] public void DisableAnimationFlag() => IsAnimating = false;
}

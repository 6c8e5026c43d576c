namespace PexloGames;

/// <summary>A group that is shown and hidden by effects. Its object stays active.</summary>
public partial class GraphicEffectUIParent : UIParent
{
    protected override void BeginHidden() { }

    protected override void OnDisabled() => IsAnimating = false;
}

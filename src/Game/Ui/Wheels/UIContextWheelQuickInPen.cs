namespace PexloGames;

/// <summary>A wheel with fixed contents that also opens in flight.</summary>
[SceneKit]
public sealed class UIContextWheelQuickInPen : UIContextWheelQuick
{
    protected override bool OpensInFlight => true;
}

namespace PexloGames;

/// <summary>A wheel with fixed contents that also opens in flight.</summary>
public sealed class UIContextWheelQuickInPen : UIContextWheelQuick
{
    protected override bool OpensInFlight => true;
}

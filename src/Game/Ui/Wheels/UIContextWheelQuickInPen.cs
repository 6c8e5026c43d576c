namespace PexloGames;

/// <summary>A plain ring that opens also in flight.</summary>
public sealed class UIContextWheelQuickInPen : UIContextWheelQuick
{
    protected override bool OpensInFlight => true;
}

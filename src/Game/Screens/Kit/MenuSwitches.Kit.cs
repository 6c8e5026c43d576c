/*
 * The letterbox is looked up on the camera at each access. Without a camera or the component it is
 * null, and then NeedsLetterbox is false and SwitchLetterbox does nothing.
 */
namespace PexloGames;

static partial class MenuSwitches
{
    /// <summary>Keeps the interface out of the screen's cut-outs.</summary>
    public static AdjustUIAnchorsToSafeArea? Letterbox => GameCamera.Instance is { } eye ? eye.Object.Get<AdjustUIAnchorsToSafeArea>().Alive() : null;

    public static bool NeedsLetterbox => Letterbox is { } letterbox && (letterbox.AreAnchorsAdjusted || SafeArea.IsTurnedOff);

    public static void SwitchLetterbox()
    {
        if (Letterbox is not { } letterbox) return;

        // Must come before the anchors change, while AreAnchorsAdjusted still tells the old state:
        // if they are adjusted now, the safe area is being turned off.
        SafeArea.IsTurnedOff = letterbox.AreAnchorsAdjusted;
        if (letterbox.AreAnchorsAdjusted) letterbox.ResetAnchorAdjustment();
        else letterbox.AdjustAnchors();
    }
}

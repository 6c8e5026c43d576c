namespace PexloGames;

/// <summary>A message that moves away or fades when a page, a popup, a menu wheel or the map is open.</summary>
public sealed class StepsAside : Component
{
    const float seconds = 0.15f;

    /// <summary>How far it moves up, and its alpha value meanwhile.</summary>
    public float rise, alpha = 1;

    /// <summary>
    /// What it shows may reach so far to the right of the middle, where a menu has its counters and the map its cross. Null if it never gets
    /// there.
    /// </summary>
    public Widget? plate;
    public float mostRight;

    float share;

    static bool IsPageOrPopupOpen => PlayerScreen.IsPageOpen || PlayerScreen.Instance is { HasPopupWindowWaiting: true };

    static bool IsWheelOrMapOpen
    {
        get
        {
            foreach (var wheel in Objects.All<UIContextWheelSerializable>())
                if (wheel.Showing && wheel.Object.Scale != Vector3.Zero) return true;
            return MapUpdater.IsOpen;
        }
    }

    /// <summary>
    /// A message that moves up does so only for pages, and not if the counters of supplies are already there. A wheel and the map
    /// always show these counters.
    /// </summary>
    bool MustGo => rise == 0 ? IsPageOrPopupOpen || IsWheelOrMapOpen : IsPageOrPopupOpen && OversightModel.Instance?.currencyParent.Alive() is not { Showing: true };

    float Overhang => plate.Alive() is { } shown ? mostRight - shown.Size.X / 2 : 0;

    /// <summary>True if what it shows begins before the end of a label on its left.</summary>
    public bool ReachesOver(Label label) =>
        plate.Alive() is { } shown && shown.Object.Position.X - shown.Size.X / 2 < label.Object.Position.X + label.Size.X / 2;

    protected override void OnStarted() => Go(MustGo ? 1 : 0);

    protected override void Tick() => Go(share + (MustGo ? Delta : -Delta) / seconds);

    void Go(float to)
    {
        share = Math.Clamp(to, 0, 1);
        float aside = MapUpdater.IsOpen ? 1 : share;
        if (Object.Get<Widget>() is { } widget) (widget.x, widget.y, widget.alpha) = (aside * MathF.Min(0, Overhang), rise * share, float.Lerp(1, alpha, share));
    }
}

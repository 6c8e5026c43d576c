namespace PexloGames;

/// <summary>A message that does not lie over what the player works with: a menu, a popup, a wheel or the map.</summary>
public sealed class StepsAside : Component
{
    const float seconds = 0.15f;

    /// <summary>How far up it goes meanwhile, and how much of it is left to see.</summary>
    public float rise, alpha = 1;

    float share;

    static bool IsPageOpen => MainSceneUIManager.Instance is { CurrentPopup: not null } or { CurrentView: MenuView };

    static bool IsWheelOrMapOpen
    {
        get
        {
            foreach (var wheel in Objects.All<UIContextWheelSerializable>())
                if (wheel.Showing && wheel.Object.Scale != Vector3.Zero) return true;
            return Objects.First<MapUpdater>() is { showing: true };
        }
    }

    /// <summary>Not up to where the counters of what the player has lie already: beside a wheel or the map they always do.</summary>
    bool MustGo => rise == 0 ? IsPageOpen || IsWheelOrMapOpen : IsPageOpen && OversightModel.Instance?.currencyParent.Alive() is not { Showing: true };

    protected override void OnStarted() => Go(MustGo ? 1 : 0);

    protected override void Tick() => Go(share + (MustGo ? Time.RealDelta : -Time.RealDelta) / seconds);

    void Go(float to)
    {
        share = Math.Clamp(to, 0, 1);
        if (Object.Get<Widget>() is { } widget) (widget.y, widget.alpha) = (rise * share, float.Lerp(1, alpha, share));
    }
}

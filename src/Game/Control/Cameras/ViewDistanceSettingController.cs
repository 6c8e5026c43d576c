namespace PexloGames;

/// <summary>The slider for the view distance.</summary>
public sealed class ViewDistanceSettingController : RememberedSlider
{
    public const string PREFKEY_VIEW_DISTANCE = "VIEW_DISTANCE";

    static readonly PerGame<Signal> viewDistanceChanged = new(() => new());

    public float minViewDistance = 40, maxViewDistance = 160;

    public static Signal OnViewDistanceChanged => viewDistanceChanged.Value;

    protected override string Key => PREFKEY_VIEW_DISTANCE;
    protected override (float Least, float Most) Range => (minViewDistance, maxViewDistance);

    public static float GetViewDistance() => Read(PREFKEY_VIEW_DISTANCE);

    protected override void Tell(float value) => viewDistanceChanged.Value.Raise();
}

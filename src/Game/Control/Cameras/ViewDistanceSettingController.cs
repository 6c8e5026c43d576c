namespace PexloGames;

/// <summary>The slider that says how far the player sees.</summary>
public sealed class ViewDistanceSettingController : Component
{
    public const string PREFKEY_VIEW_DISTANCE = "VIEW_DISTANCE";

    const float usual = 100;

    static readonly PerGame<Action?> viewDistanceChanged = new(() => null);

    public float minViewDistance = 40, maxViewDistance = 160;
    public Slider uiSlider = null!;

    public static event Action? OnViewDistanceChanged
    {
        add => viewDistanceChanged.Value += value;
        remove => viewDistanceChanged.Value -= value;
    }

    public static float GetViewDistance() => Preferences.Plain.GetFloat(PREFKEY_VIEW_DISTANCE, usual);

    public void Set(float distance)
    {
        float value = Math.Clamp(distance, minViewDistance, maxViewDistance);
        uiSlider.Value = Numbers.Share(minViewDistance, maxViewDistance, value);
        Preferences.Plain.SetFloat(PREFKEY_VIEW_DISTANCE, value);
        viewDistanceChanged.Value?.Invoke();
    }

    protected override void OnStarted()
    {
        Set(GetViewDistance());
        uiSlider.Changed.Set(() => Set(float.Lerp(minViewDistance, maxViewDistance, uiSlider.Value)));
    }
}

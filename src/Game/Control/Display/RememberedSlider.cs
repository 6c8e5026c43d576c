namespace PexloGames;

/// <summary>A slider on the settings page whose value is saved.</summary>
public abstract class RememberedSlider : Component
{
    /// <summary>The value before the player has changed it.</summary>
    const float usual = 100;

    public Slider uiSlider = null!;

    protected abstract string Key { get; }
    protected abstract (float Least, float Most) Range { get; }

    public void Set(float wanted)
    {
        var (least, most) = Range;
        float value = Math.Clamp(wanted, least, most);
        uiSlider.Value = Numbers.Share(least, most, value);
        Preferences.Plain.SetFloat(Key, value);
        Tell(value);
    }

    protected static float Read(string key) => Preferences.Plain.GetFloat(key, usual);

    /// <summary>Applies the value to everything that uses the setting.</summary>
    protected abstract void Tell(float value);

    protected override void OnStarted()
    {
        Set(Read(Key));
        uiSlider.Changed.Set(() => Set(float.Lerp(Range.Least, Range.Most, uiSlider.Value)));
    }
}

/*
 * Moves a slider towards a target share and writes the matching numbers on a label. UpdateDisplay
 * only stores the target and sets Updating; Tick then does the moving, with RunFull as long as
 * fullBarReached is set and with Approach after that, until the bar arrives. UpdateDisplayQuick
 * sets the bar at once. Both prepare the slider themselves, so they may be called before
 * OnCreated.
 */
namespace PexloGames;

/// <summary>A bar that moves to each new value. If the maximum has grown, as it does with a new level, the bar fills up first and begins again at 0.</summary>
public sealed partial class BarDisplay : Component
{
    const float lerpMultiplier = 3, fullShare = 0.99f, leastDifference = 0.01f;

    public Label? fractionLabel;

    /// <summary>The fraction that shows before the first value is set.</summary>
    public float shownAtFirst;

    Slider percentSlider = null!;
    bool initialised, fullBarReached, barDepleted;
    float previousMax, currentValue, currentMax;
    (int Value, float Max)? written;

    /// <summary>Raised when the bar is full and begins again at 0.</summary>
    public Signal EndOfBarReached { get; } = new();
    public Signal BarUpdateComplete { get; } = new();
    public Signal BarDepleted { get; } = new();

    /// <summary>The fraction that the bar moves to, from 0 to 1.</summary>
    public float currentPercentValue { get; private set; }
    public bool Updating { get; private set; }

    public void UpdateDisplay(float value, float max)
    {
        Initialise();
        // Takes over the first maximum as the previous one. Otherwise the step from 0 to it would
        // pass for a new level and run the bar full.
        if (previousMax == 0) previousMax = max;
        currentPercentValue = Numbers.Share(0, max, value);
        if (previousMax < max) fullBarReached = true;
        currentValue = value;
        currentMax = max;
        Updating = true;
    }

    public void UpdateDisplayQuick(float value, float max)
    {
        Initialise();
        // Without the check, 0 of 0 would give NaN as the slider's value.
        currentPercentValue = max == 0 ? 0 : value / max;
        percentSlider.Value = currentPercentValue;
        previousMax = max;
        Write(value, max);
        if (currentPercentValue <= 0) Deplete();
        BarUpdateComplete.Raise();
    }

    protected override void OnCreated() => Initialise();

    protected override void Tick()
    {
        if (!Updating) return;

        if (fullBarReached) RunFull();
        else Approach();
        // The flag keeps BarDepleted from being raised in every frame in which the bar stays at 0.
        // It is reset as soon as the bar is above 0.
        if (percentSlider.Value > 0) barDepleted = false;
        else if (!barDepleted) Deplete();
    }

    void Initialise()
    {
        if (initialised) return;

        initialised = true;
        percentSlider = Object.Get<Slider>() ?? Object.Add<Slider>();
        percentSlider.Value = currentPercentValue = shownAtFirst;
    }

    void RunFull()
    {
        // Covers a part of the remaining way in each frame. With a Delta of 0.02 that is 0.06 of
        // it, so 0.5 becomes 0.53, and the label reads 53/100 if the old maximum was 100. Such
        // steps get ever smaller, so fullShare already counts as full.
        percentSlider.Value = float.Lerp(percentSlider.Value, 1, Delta * lerpMultiplier);
        currentValue = MathF.Round(percentSlider.Value * previousMax);
        Write(currentValue, previousMax);
        if (percentSlider.Value < fullShare) return;

        fullBarReached = false;
        percentSlider.Value = 0;
        // From here on the new maximum counts as known, and the next tick lets Approach fill the
        // emptied bar.
        previousMax = currentMax;
        EndOfBarReached.Raise();
    }

    void Approach()
    {
        percentSlider.Value = float.Lerp(percentSlider.Value, currentPercentValue, Delta * lerpMultiplier);
        currentValue = MathF.Round(percentSlider.Value * currentMax);
        if (MathF.Abs(percentSlider.Value - currentPercentValue) >= leastDifference)
        {
            Write(currentValue, currentMax);
            return;
        }

        // Closer than leastDifference, the bar jumps to its exact target, since the shrinking
        // steps would take long to reach it.
        percentSlider.Value = currentPercentValue;
        currentValue = MathF.Round(currentPercentValue * currentMax);
        Write(currentValue, currentMax);
        Updating = false;
        BarUpdateComplete.Raise();
    }

    void Deplete()
    {
        barDepleted = true;
        BarDepleted.Raise();
    }

    void Write(float value, float max)
    {
        // Rounds up, so a value of 0.2 shows as 1, and 0 appears only if nothing is left. The text
        // is built only when this pair differs from the last one written.
        var now = ((int)MathF.Ceiling(value), max);
        if (fractionLabel.Alive() is not { } label || now == written) return;

        written = now;
        label.text = $"{Terms.Number(now.Item1)}/{Terms.Number(max)}";
    }
}

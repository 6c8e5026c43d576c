/*
 * Turns a slider into a purely vertical direction, starting at 0. Only values above 0 raise
 * OnInputPressed, while InputDirection passes on lower ones too.
 */
namespace PexloGames;

/// <summary>Input from a slider that controls the climb.</summary>
public sealed class FlyingJoypawnInput : AbstractJoypawnInput
{
    public Slider flightSlider = null!;
    public float multiplier = 1;

    public override Vector3 InputDirection => new(0, flightSlider.Value * multiplier, 0);

    protected override void OnCreated() => flightSlider.Value = 0;

    protected override void Tick()
    {
        if (flightSlider.Value > 0) OnInputPressed?.Invoke();
    }
}

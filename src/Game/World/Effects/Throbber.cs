namespace PexloGames;

/// <summary>Enlarges and shrinks an object to draw attention to it.</summary>
public sealed partial class Throbber : Component
{
    const float near = 0.01f;

    /// <summary>The largest scale.</summary>
    public float maxThrobScale = 2;

    /// <summary>Repetitions per second.</summary>
    public float throbSpeed = 2;

    Vector3 initialScale;
    float perc;

    public bool IsThrobbing
    {
        get;
        set
        {
            field = value;
            Enabled = true;
        }
    } = true;

    protected override void OnCreated() => initialScale = Object.LocalScale;

    protected override void Tick()
    {
        if (IsThrobbing)
        {
            perc += Delta * throbSpeed;
            if (perc > 1) perc -= 1;
            Object.LocalScale = initialScale * (1 + MathF.Sin(perc * MathF.PI) * maxThrobScale);
            return;
        }

        Object.LocalScale = Vector3.Lerp(Object.LocalScale, initialScale, Math.Clamp(Delta * throbSpeed, 0, 1));
        if (Vector3.Distance(Object.LocalScale, initialScale) > near * initialScale.Length()) return;
        Object.LocalScale = initialScale;
        Enabled = false;
    }
}

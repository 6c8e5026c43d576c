namespace PexloGames;

/// <summary>An orb that carries several new points to the counter.</summary>
public sealed class PointsOrb : Component
{
    const float flightsPerSecond = 2;

    Vector3 scale = Vector3.One;
    float t;

    SurvivalUI? target { get => field.Alive(); set; }

    public void Fly(SurvivalUI target)
    {
        this.target = target;
        t = 0;
        Place();
        Object.ActiveSelf = true;
    }

    protected override void OnCreated()
    {
        scale = Object.LocalScale;
        if (target is null) Object.ActiveSelf = false;
    }

    protected override void Tick()
    {
        if (t < 1)
        {
            t = MathF.Min(1, t + flightsPerSecond * Time.Delta);
            Place();
            return;
        }
        if (target is { } display)
        {
            foreach (var burst in display.orbExplodeEffect) burst.Play();
            display.ShowGain();
        }
        Object.ActiveSelf = false;
    }

    /// <summary>Moves along an arc and grows on the way. The window may change meanwhile, and the counter's place with it.</summary>
    void Place()
    {
        if (target is not { } display) return;

        Vector3 start = display.orbStartPosition.Position, end = display.orbEndPosition.Position;
        Object.Position = new(EaseMath.Sinerp(start.X, end.X, t), EaseMath.Coserp(start.Y, end.Y, t), start.Z);
        Object.LocalScale = EaseMath.Sinerp(scale / 2, scale, t);
    }
}

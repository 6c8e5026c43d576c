namespace PexloGames;

/// <summary>While it is there, it is evening over the land. The sun stays where it is, or all shadows would have to be worked out anew.</summary>
public sealed class Evening : Component
{
    const float secondsToFall = 5;

    readonly record struct Light(Colour Horizon, Colour Middle, Colour Zenith, Colour Glow, Vector3 FromAbove, Colour Sun, float Strength)
    {
        public static Light Of(Sky sky) => new(sky.horizon, sky.middle, sky.zenith, sky.glow, sky.lightFromAbove, sky.sun!.colour, sky.sun.strength);

        public Light Toward(Light to, float share) => new(Horizon.Toward(to.Horizon, share), Middle.Toward(to.Middle, share), Zenith.Toward(to.Zenith, share), Glow.Toward(to.Glow, share),
            Vector3.Lerp(FromAbove, to.FromAbove, share), Sun.Toward(to.Sun, share), float.Lerp(Strength, to.Strength, share));

        public void Give(Sky sky)
        {
            (sky.horizon, sky.middle, sky.zenith, sky.glow, sky.lightFromAbove) = (Horizon, Middle, Zenith, Glow, FromAbove);
            (sky.sun!.colour, sky.sun.strength) = (Sun, Strength);
            if (sky.Object.Scene == Scenes.Active) Fog.Colour = Horizon;
        }
    }

    public Sky sky = null!;
    public Colour horizon, middle, zenith, glow, sunlight;
    public Vector3 lightFromAbove;
    public float strength;

    Light day;
    float share;

    protected override void OnEnabled() => (day, share) = (Light.Of(sky), 0);

    protected override void Tick()
    {
        if (share == 1) return;

        share = MathF.Min(1, share + Time.Delta / secondsToFall);
        day.Toward(new(horizon, middle, zenith, glow, lightFromAbove, sunlight, strength), share).Give(sky);
    }

    protected override void OnDisabled()
    {
        if (sky.IsAlive) day.Give(sky);
    }
}

using System.Numerics;

namespace Engine;

/// <summary>The lighting and fog for one camera. Colours are linear.</summary>
public readonly record struct Air
{
    /// <summary>The share of a camera's view in which far land fades into the sky. Without it the end of the view would cut through mountains.</summary>
    const float fadingShare = 0.15f;

    public Vector3 ToSun { get; private init; }
    public Vector3 SunLight { get; private init; }
    public Vector3 FromAbove { get; private init; }
    public Vector3 FromBelow { get; private init; }

    public Vector3 Fog { get; private init; }
    public Vector3 FogGlow { get; private init; }
    public Vector3 SkyMiddle { get; private init; }
    public Vector3 SkyZenith { get; private init; }

    /// <summary>Start, 1 / (end - start), density and mode. Mode 0 is no fog.</summary>
    public Vector4 FogLine { get; private init; }

    /// <summary>Where things begin to fade into the sky, and 1 / the distance over which they do. 0 if they never fade.</summary>
    public Vector2 Fading { get; private init; }

    /// <summary>The density, and the height up to which it reaches.</summary>
    public Vector2 Mist { get; private init; }

    /// <summary>The share of sunlight that the shadows of clouds take.</summary>
    public float CloudShade { get; private init; }

    internal static Air For(Camera camera) => camera.SeesWidgets ? OfStudio(camera.Object) : OfScene() with
    {
        Fading = camera.isOrthographic || !Engine.Fog.IsOn ? Vector2.Zero : new(camera.far * (1 - fadingShare), 1 / (camera.far * fadingShare)),
    };

    /// <summary>A fixed light for models among widgets, independent of the weather.</summary>
    static Air OfStudio(SceneObject camera) => new()
    {
        ToSun = (camera.Up * 0.7f - camera.Right * 0.45f - camera.Forward * 0.8f).Normalised(),
        SunLight = new Vector3(1, 0.92f, 0.80f) * 1.45f,
        FromAbove = new(0.42f, 0.50f, 0.62f),
        FromBelow = new(0.30f, 0.26f, 0.22f),
        Mist = Vector2.One,
    };

    internal static Air OfScene()
    {
        var sky = Sky.Now.Alive();
        var sun = sky?.sun.Alive();
        var fog = Engine.Fog.Now;
        return new()
        {
            ToSun = -(sun?.Direction ?? new Vector3(0, -1, 0)),
            SunLight = sun is { IsActive: true } ? sun.colour.Rgb * sun.strength : Vector3.Zero,
            FromAbove = sky?.lightFromAbove ?? new Vector3(0.5f),
            FromBelow = sky?.lightFromBelow ?? new Vector3(0.3f),
            Fog = Linear(fog.Colour),
            FogGlow = Linear(sky?.glow ?? fog.Colour) * 1.3f,
            SkyMiddle = Linear(sky?.middle ?? fog.Colour),
            SkyZenith = Linear(sky?.zenith ?? fog.Colour),
            FogLine = fog.IsOn ? new(fog.Start, 1 / MathF.Max(fog.End - fog.Start, 0.01f), fog.Density, (float)fog.Mode) : Vector4.Zero,
            Mist = new(sky?.mist ?? 0, MathF.Max(sky?.mistHeight ?? 1, 0.01f)),
            CloudShade = sky is { isOnStage: false } ? MathF.Min(sky.clouds * 1.2f, 0.6f) : 0,
        };
    }

    static Vector3 Linear(Colour c) => c.Rgb * c.Rgb;
}

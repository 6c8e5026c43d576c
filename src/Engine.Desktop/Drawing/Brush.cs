using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The state that all renderers share while a view is drawn, including its lighting and fog.</summary>
sealed class Brush(CardStore card, ShaderStore shaders)
{
    const int shadowSlot = 7, firstFreeSlot = 8;

    static readonly int shadeMap = ShaderName.Id("_ShadowHeight");

    /// <summary>Shaders become inexact with larger numbers.</summary>
    const double mostSeconds = 6 * 3600;

    int heightFog, stamp, lampsCompiledIn;
    double beganAt;
    bool hasShadeMap;
    Vector3 eye;

    public CardStore Card => card;
    public CameraView View { get; private set; } = null!;

    /// <summary>The current shadow map. Null without live shadows.</summary>
    public ShadowMap? Shadow { get; set; }

    /// <summary>From world space to the picture that is being drawn, which may be that of the sun or a mirror.</summary>
    public Matrix4x4 ToScreen { get; private set; }

    /// <summary>True for a picture in which left and right are exchanged, and with them the sides of all triangles.</summary>
    public bool IsMirrored { get; private set; }

    /// <summary>What water, wind and clouds follow. It starts over only where nobody sees it: behind a loading screen.</summary>
    public float Seconds { get; private set; }

    /// <summary>What things are painted with where the eye comes near.</summary>
    public uint Grain { get; } = CardStore.Upload(Desktop.Grain.Paint(), Desktop.Grain.Side, Desktop.Grain.Side, repeats: true);

    public void Begin(CameraView view)
    {
        View = view;
        heightFog = view.Camera.SeesWidgets ? 0 : ShaderStore.HeightFog;
        hasShadeMap = !view.Camera.SeesWidgets && ShaderGlobals.Values.Texture(shadeMap) is not null;
        if (Pictures.IsHidden) beganAt = Time.SinceStart;
        Seconds = (float)((Time.SinceStart - Inbetweens.SecondsBack - beganAt) % mostSeconds);
        Look(view.ToScreen, view.Eye);
    }

    /// <summary>Changes the matrix for everything that is drawn next, for example to that of the sun or a mirror.</summary>
    public void Look(in Matrix4x4 to, Vector3 from, bool isMirrored = false)
    {
        ToScreen = to;
        eye = from;
        IsMirrored = isMirrored;
        stamp++;
    }

    public ShaderProgram Use(string vertex, string fragment, Ability abilities = 0)
    {
        if (hasShadeMap && (abilities & Ability.DepthOnly) == 0) abilities |= Ability.HeightShadow;
        if (CanLightWithLamps(vertex, fragment, abilities)) abilities |= Ability.Lamplit;
        var program = shaders.Get(vertex, fragment, abilities, heightFog);
        program.Use();
        if (program.Stamp == stamp) return program;

        program.Stamp = stamp;
        var air = View.Air;
        program.Set("toScreen", ToScreen);
        program.Set("eye", eye);
        program.Set("time", Seconds);
        program.Set("solid", View.Camera.target is null && !View.Camera.SeesWidgets ? 0 : 1);
        program.Set("toSun", air.ToSun);
        program.Set("sunLight", air.SunLight);
        program.Set("lightAbove", air.FromAbove);
        program.Set("lightBelow", air.FromBelow);
        program.Set("fogColour", air.Fog);
        program.Set("fogGlow", air.FogGlow);
        program.Set("skyMiddle", air.SkyMiddle);
        program.Set("skyZenith", air.SkyZenith);
        program.Set("fog", air.FogLine);
        program.Set("fading", air.Fading);
        program.Set("mist", air.Mist);
        program.Set("cloudShade", View.Camera.isOrthographic ? 0 : air.CloudShade);
        program.Set("lampShare", View.Lamps.Share);
        program.Set("lampCount", View.Lamps.Places.Length);
        if (View.Lamps.Places is { IsEmpty: false } lamps) program.Set("lamps", lamps);
        if (heightFog > 0) SetHeightFog(program);
        if (Shadow is { } shadow && program.Has("shadowMap"))
        {
            program.Set("shadowMap", shadowSlot, shadow.Texture);
            program.Set("shadow", new Vector3(1f / shadow.Size, shadow.Reach, shadow.Bias));
            program.Set("toShadow", View.ToShadow!.Value);
            Rlgl.ActiveTextureSlot(0);
        }
        return program;
    }

    /// <summary>
    /// If evening falls before a shader for it is there, one of them is compiled in each picture, which is done before the lamps are bright
    /// enough to be missed.
    /// </summary>
    bool CanLightWithLamps(string vertex, string fragment, Ability abilities)
    {
        if (View.Lamps.Places.IsEmpty || !ShaderStore.IsLitByLamps(vertex, abilities)) return false;
        if (Pictures.IsHidden || shaders.Has(vertex, fragment, abilities | Ability.Lamplit, heightFog)) return true;
        if (lampsCompiledIn == Pictures.Count) return false;

        lampsCompiledIn = Pictures.Count;
        return true;
    }

    public void PrepareForEvening() => shaders.PrepareForEvening();

    /// <summary>Sets all global values of the game.</summary>
    public void SetGlobals(ShaderProgram program)
    {
        int slot = firstFreeSlot;
        foreach (var value in program.SurfaceValues)
            if (value.Kind == SurfaceKind.Texture) ShaderProgram.Bind(value.Place, slot++, card.IdOf(ShaderGlobals.Values.Texture(value.Id)));
            else ShaderProgram.Set(value, ShaderGlobals.Values.TryVector(value.Id, out var given) ? given : SurfaceValue.Usual(value.Id));
        if (slot > firstFreeSlot) Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>Sets the game's values for height fog, which also apply to the ground and the sky.</summary>
    static void SetHeightFog(ShaderProgram program)
    {
        foreach (var value in program.SurfaceValues)
            if (value.IsOfFog) ShaderProgram.Set(value, ShaderGlobals.Values.Vector(value.Id));
    }
}

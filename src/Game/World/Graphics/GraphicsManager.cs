namespace PexloGames;

/// <summary>Sets the graphics quality: at the first start by the machine's abilities, later as the player chooses.</summary>
public static partial class GraphicsManager
{
    const string preferencesKey = "GraphicsQuality";
    const float systemMemoryTarget = 2000, processorCountTarget = 4, graphicsShaderLevelTarget = 30;
    const int targetQualityLevel = 1;

    readonly record struct LandSettings(int GrassDistance, float PixelError, float GrassDensity);

    static readonly PerGame<int> level = new(() => -1, lasting: true);
    static readonly int grassFade = ShaderName.Id("_GrassFade");

    /// <summary>Has to be called before the first scene is loaded.</summary>
    public static void Initialize()
    {
        level.Value = Math.Clamp(Preferences.Plain.GetInt(preferencesKey, -1), -1, Quality.Names.Count - 1);
        if (level.Value == -1) ChangeQualityLevel(CalculateGraphicsScore());
        else Quality.Level = level.Value;
        EnvironmentSceneChanger.NewSceneLoaded.Add(OnSceneLoaded);
    }

    public static int CalculateGraphicsScore()
    {
        var machine = Platform.Host;
        float score = machine.MemoryMegabytes / systemMemoryTarget + machine.ProcessorCount / processorCountTarget
            + machine.ShaderLevel / graphicsShaderLevelTarget;
        return Math.Clamp((int)MathF.Floor(score * targetQualityLevel / 3), 0, Quality.Names.Count - 1);
    }

    public static void ChangeQualityLevel(int qualityLevel)
    {
        if (qualityLevel == level.Value) return;

        Quality.Level = level.Value = qualityLevel;
        Preferences.Plain.SetInt(preferencesKey, qualityLevel);
        Preferences.Plain.Save();
        OnSceneLoaded(null);
    }

    static void OnSceneLoaded(SceneReference? scene)
    {
        var land = level.Value switch
        {
            0 => new LandSettings(25, 50, 0.25f),
            1 => new LandSettings(59, 25, 0.5f),
            2 => new LandSettings(75, 5, 0.75f),
            3 => new LandSettings(100, 5, 1),
            _ => new LandSettings(-1, -1, 0),
        };
        foreach (var terrain in Terrain.All)
        {
            terrain.pixelError = land.PixelError;
            (terrain.detailDistance, terrain.detailDensity) = (land.GrassDistance, land.GrassDensity);
        }
        float squared = land.GrassDistance * land.GrassDistance;
        ShaderGlobals.Set(grassFade, new Vector4(squared, 1 / squared, 2.25f, 5.0625f));
    }
}

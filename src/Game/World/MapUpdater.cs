namespace PexloGames;

/// <summary>A map of the present area that lies over the world, with the player on it.</summary>
[Unfinished("other players, the way to a quest and the border of a playing field are not on it yet")]
public sealed class MapUpdater : Component
{
    public AssetNameToTexture sceneNamesToMapTextures = [];
    public SceneObject localPlayerIndicatorInstance = null!;
    public float maxAlpha = 0.65f, tweenTime = 0.3f;

    Picture texture = null!;
    Widget indicator = null!;
    Camera? mapCam;

    public bool showing { get; set; }

    public bool currentSceneHasMap { get; private set; }

    /// <summary>That of the present area, north up. It shows what the area's map camera looks down on.</summary>
    public Texture? MapTexture => currentSceneHasMap ? texture.texture : null;

    public bool DoesSceneHasMap(string sceneName) => sceneNamesToMapTextures.ContainsKey(sceneName);

    public void ToggleMap() => SetVisible(!showing, false);

    public void SetVisible(bool visible, bool fast)
    {
        if (visible == showing) return;

        showing = visible;
        PerformAnimation(fast);
    }

    /// <summary>Fades the map in or out, as it is to be seen now.</summary>
    public void PerformAnimation(bool fast)
    {
        float seconds = fast ? 0 : tweenTime;
        texture.FadeTo(showing ? maxAlpha : 0, seconds);
        indicator.FadeTo(showing ? 1 : 0, seconds);
    }

    /// <summary>Where a place of the world lies from the map's middle, in units of the interface.</summary>
    public Vector3 GetMapPosition(Vector3 pos, float z)
    {
        if (mapCam.Alive() is not { } camera) return Vector3.Zero;

        var seen = camera.ToViewport(pos);
        return new Vector3((seen.X - 0.5f) * texture.Size.X, (seen.Y - 0.5f) * texture.Size.X, z);
    }

    /// <summary>The same as a share of the map's width, y down. Null while nobody knows.</summary>
    public Vector2? PlaceOnMap(Vector3 pos)
    {
        if (mapCam.Alive() is not { } camera) return null;

        var seen = camera.ToViewport(pos);
        return new Vector2(seen.X, 1 - seen.Y);
    }

    protected override void OnStarted()
    {
        texture = Object.Get<Picture>()!;
        indicator = localPlayerIndicatorInstance.Get<Widget>()!;
        texture.alpha = indicator.alpha = 0;
        EnvironmentSceneChanger.NewSceneLoaded += TakeMap;
        EnvironmentSceneChanger.OnSceneUnloaded += Hide;
        if (MainSceneUIManager.Instance is { } screens) screens.PopupWindowShown += Hide;
        TakeMap(null);
    }

    protected override void OnDestroyed()
    {
        EnvironmentSceneChanger.NewSceneLoaded -= TakeMap;
        EnvironmentSceneChanger.OnSceneUnloaded -= Hide;
        if (MainSceneUIManager.Instance is { } screens) screens.PopupWindowShown -= Hide;
    }

    protected override void Tick()
    {
        if (!currentSceneHasMap) return;

        if (mapCam.Alive() is null) FindCamera();
        if (!showing || mapCam.Alive() is null || Game.LocalRider is not { } rider) return;

        localPlayerIndicatorInstance.LocalPosition = GetMapPosition(rider.Object.Position, localPlayerIndicatorInstance.LocalPosition.Z);
        localPlayerIndicatorInstance.LocalRotation = Heading(rider);
    }

    /// <summary>Turns an arrow that points up to where somebody looks.</summary>
    public static Quaternion Heading(Rider rider)
    {
        var ahead = (rider.MountedDino?.Object ?? rider.riderAnim.Object).Forward;
        return Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Atan2(ahead.X, ahead.Z));
    }

    void FindCamera()
    {
        if (Objects.FirstWithTag("MapCam")?.Get<Camera>() is not { } camera) return;

        mapCam = camera;
        camera.Aspect = 1;
        if (camera.Enabled) Log.Warning("The map camera in the scene is just used for its position and to call WorldToViewportPos(). It should not be rendering.", this);
    }

    void TakeMap(SceneReference? scene)
    {
        currentSceneHasMap = sceneNamesToMapTextures.TryGetValue(Scenes.Active.Name, out var map);
        if (currentSceneHasMap) texture.texture = map;
        Object.Parent!.ActiveSelf = currentSceneHasMap;
    }

    void Hide(Scene scene) => SetVisible(false, true);

    void Hide(PopupWindow popup) => SetVisible(false, true);
}

using System.Globalization;

namespace PexloGames;

/// <summary>
/// The map of the current area over the game, with the player and the target of his quest. In matches it also shows the other players
/// and the border of the playing field.
/// </summary>
public sealed class MapUpdater : Component
{
    /// <summary>Maps for scenes that are not in the list of areas.</summary>
    public AssetNameToTexture sceneNamesToMapTextures = [];
    public SceneObject localPlayerIndicatorInstance = null!;
    public Template otherPlayerIndicatorPrefab = null!, questIndicatorPrefab = null!, borderLinePrefab = null!;

    /// <summary>If it is not set, the one of the story is used.</summary>
    public DrawNavPath? navPath;
    public float maxAlpha = 0.65f, tweenTime = 0.3f;

    /// <summary>What lies behind the map, so that the world does not show through it.</summary>
    public Widget? ground;

    /// <summary>The same map once more on the ground. It keeps the colours of the land, although the map itself is translucent.</summary>
    public Picture? under;

    /// <summary>Shown only while the map is open.</summary>
    public SceneObject? closeButton;

    readonly List<(PvPPlayer Player, Sprite Marker)> otherPlayers = [];
    readonly List<Sprite> border = [];
    Sprite? questIndicator;
    bool requireUpdateBarriers, isAttacked;

    Picture texture = null!;
    Widget indicator = null!;
    Camera? mapCam;

    /// <summary>True while the player looks at the open map.</summary>
    public static bool IsOpen => Objects.First<MapUpdater>() is { showing: true };

    public bool showing { get; set; }

    /// <summary>How far the map has faded in, from 0 to 1.</summary>
    public float Shown => texture.Alive() is { } land ? land.alpha / maxAlpha : 0;

    /// <summary>The object to which the quest leads. Null in matches, and when he has picked it.</summary>
    public SceneObject? QuestTarget => NetworkRoomInfo.IsStoryRoom
        && (navPath.Alive() ?? OversightModel.Instance?.StoryQuestController.drawNavPath.Alive())?.Target is { IsActive: true } goal ? goal : null;

    public bool currentSceneHasMap { get; private set; }

    /// <summary>The map of the current area, with north at the top. It covers what the area's map camera sees.</summary>
    public Texture? MapTexture => currentSceneHasMap ? texture.texture : null;

    static IEnumerable<IMatchNews> Matches => new IMatchNews?[] { TeamPvPManager.Instance, SurvivalManager.Instance }.OfType<IMatchNews>();

    public bool DoesSceneHasMap(string sceneName) => sceneNamesToMapTextures.ContainsKey(sceneName);

    [ByName] public void ToggleMap() => SetVisible(!showing, false);

    public void SetVisible(bool visible, bool fast)
    {
        if (visible == showing) return;

        showing = visible;
        if (visible)
        {
            isAttacked = Game.LocalRider is { IsAttacked: true };
            ContextWheelManager.Instance?.HideAll(); // they would lie over it
            UIFramework.Instance?.MakeWay(); // so would a message, and over the button that closes it
        }
        PerformAnimation(fast);
    }

    /// <summary>Fades the map to its current state.</summary>
    public void PerformAnimation(bool fast)
    {
        float seconds = fast ? 0 : tweenTime;
        closeButton.Alive()?.ActiveSelf = showing;
        if (ground.Alive() is { } dark) Fade(dark, 0.92f, seconds);
        Fade(texture, maxAlpha, seconds);
        Fade(indicator, 1, seconds);
        foreach (var (_, marker) in otherPlayers) Fade(marker, 1, seconds);
        foreach (var line in border) Fade(line, 1, seconds);
        if (questIndicator.Alive() is { } quest) Fade(quest, 1, seconds);
    }

    /// <summary>Marks a player on the map until he leaves.</summary>
    public void AddNewPlayerToMap(PvPPlayer player)
    {
        if (!otherPlayers.Exists(other => other.Player == player)) otherPlayers.Add((player, NewMarker(otherPlayerIndicatorPrefab)));
    }

    public void RemovePlayerFromMap(PvPPlayer player)
    {
        if (otherPlayers.FindIndex(other => other.Player == player) is >= 0 and var place) RemoveAt(place);
    }

    public void ClearAllPlayerSprites()
    {
        while (otherPlayers.Count > 0) RemoveAt(otherPlayers.Count - 1);
    }

    /// <summary>The position on the map for a position in the world, relative to the map's middle and in interface units.</summary>
    public Vector3 GetMapPosition(Vector3 pos, float z)
    {
        if (mapCam.Alive() is not { } camera) return Vector3.Zero;

        var seen = camera.ToViewport(pos);
        return new Vector3((seen.X - 0.5f) * texture.Size.X, (seen.Y - 0.5f) * texture.Size.X, z);
    }

    /// <summary>The position on the map in fractions of its size, with y pointing down. Null if the area has no map camera.</summary>
    public Vector2? PlaceOnMap(Vector3 pos)
    {
        if (mapCam.Alive() is not { } camera) return null;

        var seen = camera.ToViewport(pos);
        return new Vector2(seen.X, 1 - seen.Y);
    }

    protected override void OnCreated()
    {
        foreach (var area in AreaProgressionData.Instance.areaList)
            if (area.map is { } map) sceneNamesToMapTextures.TryAdd(area.scene.SceneName, map);
    }

    protected override void OnStarted()
    {
        texture = Object.Get<Picture>()!;
        indicator = localPlayerIndicatorInstance.Get<Widget>()!;
        texture.alpha = indicator.alpha = 0;
        ground.Alive()?.alpha = 0;
        Hear(EnvironmentSceneChanger.NewSceneLoaded, TakeMap);
        Hear(EnvironmentSceneChanger.OnSceneUnloaded, Hide);
        Hear(MainSceneUIManager.Instance?.PopupWindowShown, Hide);
        Hear(ContextWheelManager.Instance?.ContextWheelToggled, Hide);
        FollowMatches();
        TakeMap(null);
    }

    /// <summary>Listens for players who join or leave. A new player gets his mark when he is visible.</summary>
    void FollowMatches()
    {
        foreach (var match in Matches)
        {
            Hear(match.OnOtherPlayerJoined, AddNewPlayerToMap);
            Hear(match.OnOtherPlayerLeft, RemovePlayerFromMap);
            Hear(match.OnLocalPlayerLeft, ClearAllPlayerSprites);
        }
    }

    protected override void Tick()
    {
        if (!currentSceneHasMap) return;

        if (mapCam.Alive() is null) FindCamera();
        if (!showing || mapCam.Alive() is null || Game.LocalRider is not { } rider) return;

        if (rider.IsAttacked && !isAttacked) SetVisible(false, false); // he has to see by whom
        isAttacked = rider.IsAttacked;
        if (UIDimmer.instance is { IsDim: true }) SetVisible(false, false); // a lesson shows him something behind it

        localPlayerIndicatorInstance.LocalPosition = GetMapPosition(rider.Object.Position, localPlayerIndicatorInstance.LocalPosition.Z);
        localPlayerIndicatorInstance.LocalRotation = Heading(rider);
        if (NetworkRoomInfo.IsPvPRoom)
        {
            if (requireUpdateBarriers) DrawPvPBarrier();
            FollowOtherPlayers();
        }
        FollowQuest(QuestTarget);
    }

    /// <summary>The rotation for an arrow that points up, so that it shows the player's direction.</summary>
    public static Quaternion Heading(Rider rider)
    {
        var ahead = rider.Ahead;
        return Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -MathF.Atan2(ahead.X, ahead.Z));
    }

    void FindCamera()
    {
        if (Objects.FirstWithTag("MapCam")?.Get<Camera>() is not { } camera) return;

        mapCam = camera;
        camera.Aspect = 1;
        if (camera.Enabled)
            Log.Warning("The map camera in the scene is just used for its position and to call WorldToViewportPos(). It should not be rendering.", this);
    }

    void TakeMap(SceneReference? scene)
    {
        currentSceneHasMap = sceneNamesToMapTextures.TryGetValue(Scenes.Active.Name, out var map);
        if (map is not null)
        {
            texture.texture = map;
            under.Alive()?.texture = map;
            Pictures.Prepare(map); // while the loading screen still covers the area
        }
        Object.Parent!.ActiveSelf = requireUpdateBarriers = currentSceneHasMap;
    }

    void FollowOtherPlayers()
    {
        for (int i = otherPlayers.Count - 1; i >= 0; i--)
        {
            var (player, marker) = otherPlayers[i];
            if (!player.IsAlive)
            {
                RemoveAt(i);
                continue;
            }
            if (player.Object.Get<Rider>()?.MountedDino is { } dino) marker.sprite = dino.characterData.silhouetteSprite;
            marker.Colour = ColourOf(player);
            marker.Object.LocalPosition = GetMapPosition(player.Object.Position, 0);
        }
    }

    /// <summary>The colour of the player's team. Without teams everybody is an enemy.</summary>
    static Colour ColourOf(PvPPlayer player) =>
        NetworkRoomInfo.IsTeamPvPRoom && player.netView?.Owner is { } owner && TeamPvPManager.Instance?.TeamData.GetValueOrDefault(owner.GetTeam()) is { } team
            ? team.Color : new(1, 0, 0);

    void FollowQuest(SceneObject? target)
    {
        if (target is null)
        {
            if (questIndicator.Alive() is { } old) Objects.Destroy(old.Object);
            return;
        }
        var marker = questIndicator.Alive() ?? (questIndicator = NewMarker(questIndicatorPrefab));
        marker.Object.LocalPosition = GetMapPosition(target.Position, 0);
    }

    void DrawPvPBarrier()
    {
        ClearBorder();
        requireUpdateBarriers = false;
        var posts = Objects.All<BarrierPoint>().OrderBy(static point => int.Parse(point.Object.Name, CultureInfo.InvariantCulture));
        Vector3[] corners = [.. posts.Select(point => GetMapPosition(point.Object.Position, 0))];
        for (int i = 1; i < corners.Length; i++)
        {
            var way = corners[i] - corners[i - 1];
            var line = NewMarker(borderLinePrefab);
            line.width = way.Length() + line.height;
            line.PutAt(new Vector2(corners[i - 1].X + way.X / 2, corners[i - 1].Y + way.Y / 2));
            line.Object.LocalAngles = new(0, 0, MathF.Atan2(way.Y, way.X) * 180 / MathF.PI);
            border.Add(line);
        }
    }

    void ClearBorder()
    {
        foreach (var line in border) Objects.Destroy(line.Object);
        border.Clear();
    }

    void RemoveAt(int place)
    {
        Objects.Destroy(otherPlayers[place].Marker.Object);
        otherPlayers.RemoveAt(place);
    }

    /// <summary>Creates a mark. It fades in with the map, or alone if the map is open already.</summary>
    Sprite NewMarker(Template template)
    {
        var marker = Interface.AddChild(Object.Parent!, template).Get<Sprite>()!;
        marker.alpha = texture.alpha;
        Fade(marker, 1, tweenTime);
        return marker;
    }

    void Fade(Widget widget, float alpha, float seconds)
    {
        Tweens.KillOf(widget);
        widget.FadeTo(showing ? alpha : 0, seconds);
    }

    void Hide(Scene scene)
    {
        SetVisible(false, true);
        ClearBorder();
    }

    void Hide(PopupWindow popup) => SetVisible(false, true);
    void Hide(ContextWheelUnit wheel) => SetVisible(false, true);
}

namespace PexloGames;

/// <summary>Shows gates, herds, named places and the way to the quest on the map.</summary>
public sealed class MapPlaces : Component
{
    const float secondsBetweenLooks = 1, stepDistance = 13, markerSize = 38;

    public MapUpdater map = null!;
    public Panel panel = null!;

    /// <summary>The pins, each with a <see cref="MapSign"/>, and one point of the way.</summary>
    public Template placePrefab = null!, gatePrefab = null!, herdPrefab = null!, stepPrefab = null!;

    /// <summary>The parents of the points and of the pins, which lie above them.</summary>
    public SceneObject way = null!, signs = null!;

    /// <summary>The types of objects that give a place its name.</summary>
    public MapPlace[] places = [];

    readonly NavPath path = new();
    readonly List<SceneObject> steps = [];
    readonly List<MapSign> shownSigns = [];
    readonly List<Rect> taken = [];
    Scene? shown;
    int shownHerds;
    float age;

    /// <summary>Tasks send some away.</summary>
    static IEnumerable<DinoMob> Herds => Objects.All<DinoMob>().Where(static herd => herd.Enabled);

    protected override void Tick()
    {
        panel.alpha = map.Shown;
        if (!map.showing || map.PlaceOnMap(default) is null)
        {
            age = 0; // or the old way would show for a moment
            return;
        }

        if ((age -= Delta) > 0) return;

        age = secondsBetweenLooks;
        if (shown != Scenes.Active || shownHerds != Herds.Count()) NameAll();
        ShowWay();
        Arrange();
    }

    void NameAll()
    {
        foreach (var sign in shownSigns) Objects.Destroy(sign.Object);
        shownSigns.Clear();
        (shown, shownHerds) = (Scenes.Active, Herds.Count());
        foreach (var place in places)
            if (Objects.Named("Area/Places/" + place.at) is { } thing) Put(placePrefab, thing, place.icon, place.name);
        if (NetworkRoomInfo.IsPvPRoom) return;

        foreach (var gate in Objects.All<ChangeSceneGate>()) Put(gatePrefab, gate.Object, "sign/gate", gate.scenesToLoad[0].SceneName);
        foreach (var herd in Herds)
            if (herd.dinoIdsToSpawn is [var first, ..] && CharacterDataContainer.GetCharacterData((int)first) is var kind)
                Put(herdPrefab, herd.Object, kind.silhouetteSprite, kind.Name);
    }

    void Put(Template prefab, SceneObject thing, string icon, string name)
    {
        var sign = Interface.AddChild(signs, prefab).Get<MapSign>()!;
        sign.Show(icon, name, map.GetMapPosition(thing.Position, 0));
        shownSigns.Add(sign);
    }

    /// <summary>
    /// Gives each pin and name its room. Where there is not enough for all, the more important one stays, and of two herds the nearer one.
    /// </summary>
    void Arrange()
    {
        var player = Game.LocalRider is { } rider ? map.GetMapPosition(rider.Object.Position, 0) : default;
        foreach (var sign in shownSigns) sign.distance = Vector3.Distance(sign.Object.LocalPosition, player);
        shownSigns.Sort(static (a, b) => a.rank != b.rank ? a.rank.CompareTo(b.rank) : a.distance.CompareTo(b.distance));

        var sheet = FreePlace.Around(default, Object.Get<Widget>()!.Size);
        taken.Clear();
        foreach (var sign in shownSigns) sign.TakePlace(taken, sheet);
        taken.Add(FreePlace.Around(player, new(markerSize)));
        if (map.QuestTarget is { } target) taken.Add(FreePlace.Around(map.GetMapPosition(target.Position, 0), new(markerSize)));
        foreach (var sign in shownSigns) sign.PutName(taken, sheet);
    }

    void ShowWay()
    {
        int used = 0;
        if (map.QuestTarget is { } target && Game.LocalRider is { } rider && WayToTask.Find(rider, target, path, out _))
            for (int i = 1; i < path.Corners.Count; i++)
                used = Draw(map.GetMapPosition(path.Corners[i - 1], 0), map.GetMapPosition(path.Corners[i], 0), used);
        for (int i = 0; i < steps.Count; i++) steps[i].ActiveSelf = i < used;
    }

    int Draw(Vector3 from, Vector3 to, int used)
    {
        int count = (int)MathF.Ceiling(Vector3.Distance(from, to) / stepDistance);
        for (int i = 0; i < count; i++, used++)
        {
            if (used == steps.Count) steps.Add(Interface.AddChild(way, stepPrefab));
            steps[used].LocalPosition = Vector3.Lerp(from, to, (i + 0.5f) / count);
        }
        return used;
    }
}

[ContentRecord]
public sealed class MapPlace
{
    public string at = "", name = "", icon = "";
}

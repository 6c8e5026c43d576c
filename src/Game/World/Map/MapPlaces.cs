/*
 * Keeps the signs and the way on the map in step with the scene and the rider. Until the map is
 * showing and has a camera, a tick only sets the panel's alpha. After a change of scene it
 * rebuilds the signs once, while the way is searched anew about every second. Signs are destroyed
 * and made again, but steps are kept and just switched on or off.
 */
namespace PexloGames;

/// <summary>Shows gates, herds, named places and the way to the quest on the map.</summary>
public sealed class MapPlaces : Component
{
    const float secondsBetweenWays = 1, stepDistance = 13, signHeight = 38, signMiddle = -7;

    public MapUpdater map = null!;
    public Panel panel = null!;

    /// <summary>A symbol with a label, and one point of the way.</summary>
    public Template placePrefab = null!, stepPrefab = null!;

    /// <summary>The types of objects that give a place its name.</summary>
    public MapPlace[] places = [];

    readonly NavPath way = new();
    readonly List<SceneObject> steps = [];
    readonly List<SceneObject> signs = [];
    readonly List<Rect> taken = [];
    Scene? shown;
    float age;

    protected override void Tick()
    {
        panel.alpha = map.Shown;
        // Without a live map camera GetMapPosition returns zero, which would pile the signs up in
        // the middle.
        if (!map.showing || map.PlaceOnMap(default) is null)
        {
            age = 0; // or the old way would show for a moment
            return;
        }

        if (shown != Scenes.Active) NameAll();
        if ((age -= Time.RealDelta) > 0) return;

        age = secondsBetweenWays;
        ShowWay();
    }

    void NameAll()
    {
        foreach (var sign in signs) Objects.Destroy(sign);
        signs.Clear();
        taken.Clear();
        shown = Scenes.Active;
        // Put checks a sign only against the room that is already taken, so named places come
        // first, and gates and herds give way to them. In a PvP room only the named places are
        // shown.
        foreach (var place in places)
            if (Objects.Named("Area/Places/" + place.at) is { } thing) Put(thing, place.icon, place.name);
        if (NetworkRoomInfo.IsPvPRoom) return;

        foreach (var gate in Objects.All<ChangeSceneGate>()) Put(gate.Object, "map/Gate", gate.scenesToLoad[0].SceneName);
        foreach (var herd in Objects.All<DinoMob>())
            if (herd.dinoIdsToSpawn is [var first, ..] && CharacterDataContainer.GetCharacterData((int)first) is var kind)
                Put(herd.Object, kind.silhouetteSprite, kind.Name);
    }

    /// <summary>Adds a symbol with a label, and moves the label up if it would cover another one.</summary>
    void Put(SceneObject thing, string icon, string name)
    {
        var sign = Interface.AddChild(Object, placePrefab);
        var label = sign.GetBelow<Label>()!;
        sign.GetBelow<Sprite>()!.sprite = icon;
        DynamicLocalizedUILabel.On(label).SetTextFromTerm(name);

        var at = map.GetMapPosition(thing.Position, 0);
        // The text has to be set by now, because the room is as wide as the written label.
        var room = FreePlace.Around(at + Vector3.UnitY * signMiddle, new(label.WrittenSize.X, signHeight));
        // A null lift counts as 0: the sign is still shown, at its own place.
        float lift = FreePlace.Lift(room, taken, FreePlace.Around(default, Object.Get<Widget>()!.Size)) ?? 0;
        taken.Add(room with { Y = room.Y + lift });
        sign.LocalPosition = at + Vector3.UnitY * lift;
        signs.Add(sign);
    }

    void ShowWay()
    {
        // Stays 0 without a quest target, rider, player or valid path, so that the last loop hides
        // all steps.
        int used = 0;
        if (map.QuestTarget is { } target && Game.LocalRider is { } rider && PlayerSpawner.instance?.playerManager is { } player)
        {
            Navigation.FindPath(rider.Object.Position, target.Position, way, player.navMeshAgent.CreateQueryFilter());
            if (way.Status != PathStatus.Invalid)
                for (int i = 1; i < way.Corners.Count; i++) used = Draw(map.GetMapPosition(way.Corners[i - 1], 0), map.GetMapPosition(way.Corners[i], 0), used);
        }
        for (int i = 0; i < steps.Count; i++) steps[i].ActiveSelf = i < used;
    }

    int Draw(Vector3 from, Vector3 to, int used)
    {
        // A stretch of 30 units gives 30 / 13 rounded up, so 3 steps, at 5, 15 and 25. A length of
        // 0 gives none, and the division by count is never reached.
        int count = (int)MathF.Ceiling(Vector3.Distance(from, to) / stepDistance);
        for (int i = 0; i < count; i++, used++)
        {
            if (used == steps.Count) steps.Add(Interface.AddChild(Object, stepPrefab));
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

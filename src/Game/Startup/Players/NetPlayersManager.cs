namespace PexloGames;

/// <summary>Keeps the riders and dinosaurs of all other players, and hides them for as long as somebody has a reason to.</summary>
[Order(Created = -60)]
public sealed class NetPlayersManager : Component
{
    static readonly PerGame<NetPlayersManager?> live = new(() => null);

    readonly OtherPlayersDictionary otherPlayerGoDict = [];

    /// <summary>The present reasons for hiding others. They show again when the set is empty.</summary>
    readonly HashSet<HidingReason> reasons = [];

    public static NetPlayersManager? instance => live.Value.Alive();

    public bool IsHidingOtherPlayers
    {
        get => reasons.Count > 0;
        set
        {
            if (value) Hide(HidingReason.Command);
            else ShowAll();
        }
    }

    public bool IsHidingFor(HidingReason reason) => reasons.Contains(reason);

    public void Hide(HidingReason reason)
    {
        reasons.Add(reason);
        HideOtherPlayers();
        RemoteDinoController.Instance?.ToggleDinoVisibility(false);
    }

    /// <summary>
    /// Withdraws a reason. Without that reason nothing happens: a match hides players who load or come back by itself, and they must
    /// stay hidden.
    /// </summary>
    public void Show(HidingReason reason)
    {
        if (reasons.Remove(reason) && reasons.Count == 0) ShowAll();
    }

    /// <summary>Withdraws all reasons and shows everybody.</summary>
    public void ShowAll()
    {
        reasons.Clear();
        ShowOtherPlayers();
        RemoteDinoController.Instance?.ToggleDinoVisibility(true);
    }

    /// <summary>Registers an object of another player. It is hidden at once if others are hidden now.</summary>
    public void AddOtherPlayerGo(NetPlayer owner, SceneObject go)
    {
        if (!otherPlayerGoDict.TryGetValue(owner.Number, out var things)) otherPlayerGoDict[owner.Number] = things = new();
        things.gameObjects.Add(go);
        HideOtherPlayers();
    }

    public void RemoveOtherPlayerGameobject(NetPlayer owner, SceneObject objectToRemove) =>
        otherPlayerGoDict.GetValueOrDefault(owner.Number)?.gameObjects.Remove(objectToRemove);

    public void RemoveOtherPlayerGo(NetPlayer owner) => otherPlayerGoDict.Remove(owner.Number);

    public void HideOtherPlayers()
    {
        if (!IsHidingOtherPlayers) return;

        PlayerNameManager.Instance?.TogglePlayerOverlayVisibility(false);
        foreach (var thing in Others())
        {
            thing.Get<PlayerManager>()?.Hide();
            if (thing.Get<Dino>() is { IsMine: false } dino) RemoteDinoController.SetVisible(dino, false);
            if (thing.Get<Companion>() is not null) thing.SetLayer((int)Layers.Invisible, true);
        }
    }

    public void ShowOtherPlayers()
    {
        PlayerNameManager.Instance?.TogglePlayerOverlayVisibility(true);
        foreach (var thing in Others())
        {
            thing.Get<PlayerManager>()?.Show();
            if (thing.Get<Dino>() is { IsMine: false } dino) RemoteDinoController.SetVisible(dino, true);
            if (thing.Get<Companion>() is not null) thing.SetLayer((int)Layers.Players, true);
        }
    }

    List<SceneObject> Others() => [.. otherPlayerGoDict.Values.SelectMany(things => things.gameObjects).Where(thing => thing.IsAlive)];

    protected override void OnCreated()
    {
        if (!live.Claim(this)) Objects.Destroy(Object);
    }

    protected override void OnStarted() => KeepOverLoadsManager.KeepOverLoads(Object);
}

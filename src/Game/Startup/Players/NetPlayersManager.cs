namespace PexloGames;

/// <summary>Knows the riders and dinosaurs of all other players, and hides them while the player wants to be alone.</summary>
[Order(Created = -60)]
public sealed class NetPlayersManager : Component
{
    static readonly PerGame<NetPlayersManager?> live = new(() => null);

    readonly OtherPlayersDictionary otherPlayerGoDict = [];

    public static NetPlayersManager? instance => live.Value.Alive();

    public bool IsHidingOtherPlayers
    {
        get;
        set
        {
            field = value;
            if (value) HideOtherPlayers();
            else ShowOtherPlayers();
        }
    }

    /// <summary>Whoever comes while others are hidden is hidden too.</summary>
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
        if (instance is null) live.Value = this;
        else Objects.Destroy(Object);
    }

    protected override void OnStarted() => KeepOverLoadsManager.KeepOverLoads(Object);
}

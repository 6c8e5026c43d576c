namespace PexloGames;

/// <summary>Knows the riders and dinosaurs of all other players, and hides them while the player wants to be alone.</summary>
[Order(Created = -60)]
public sealed class NetPlayersManager : Component
{
    static readonly PerGame<NetPlayersManager?> live = new(() => null);

    readonly OtherPlayersDictionary otherPlayerGoDict = [];

    /// <summary>Why others are hidden now. They show again when the last reason has gone.</summary>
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

    /// <summary>Others stay hidden while there is another reason. Whoever had hidden nobody shows nobody: a match hides those who load or come back.</summary>
    public void Show(HidingReason reason)
    {
        if (reasons.Remove(reason) && reasons.Count == 0) ShowAll();
    }

    /// <summary>Shows all players again, whatever hid them.</summary>
    public void ShowAll()
    {
        reasons.Clear();
        ShowOtherPlayers();
        RemoteDinoController.Instance?.ToggleDinoVisibility(true);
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
        if (!live.Claim(this)) Objects.Destroy(Object);
    }

    protected override void OnStarted() => KeepOverLoadsManager.KeepOverLoads(Object);
}

namespace PexloGames;

/// <summary>Knows the objects of other players, to hide and show them.</summary>
[Unfinished("everybody stays in sight")]
public sealed class NetPlayersManager : Component
{
    static readonly PerGame<NetPlayersManager?> live = new(() => null);

    public static NetPlayersManager? instance => live.Value.Alive();

    public void AddOtherPlayerGo(int owner, SceneObject go) { }
    public void RemoveOtherPlayerGameobject(int owner, SceneObject objectToRemove) { }

    protected override void OnCreated() => live.Value = this;
}

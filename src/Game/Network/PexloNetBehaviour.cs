namespace PexloGames;

/// <summary>Makes its object receive events of the connection, the lobby and the room.</summary>
public abstract class PexloNetBehaviour : NetBehaviour
{
    protected override void OnCreated() => Net.Session.AddTarget(Object);

    protected override void OnDestroyed()
    {
        if (!Object.IsAlive || Object.Get<PexloNetBehaviour>() is null) Net.Session.RemoveTarget(Object);
    }
}

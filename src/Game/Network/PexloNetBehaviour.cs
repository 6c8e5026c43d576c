namespace PexloGames;

/// <summary>Makes its object a target of the news about connection, lobby and room.</summary>
public abstract class PexloNetBehaviour : NetBehaviour
{
    protected override void OnCreated() => Net.Session.AddTarget(Object);

    protected override void OnDestroyed()
    {
        if (Object.Get<PexloNetBehaviour>() is null) Net.Session.RemoveTarget(Object);
    }
}

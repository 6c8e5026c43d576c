namespace PexloGames;

/// <summary>Passes the events of the mounting and dismounting animations on to the rider.</summary>
public sealed class UnmountTrigger : Component
{
    Rider? rider;

    [ByName] public void Mounted() => rider.Alive()?.Mounted();
    [ByName] public void Unmounted() => rider.Alive()?.Unmounted();

    protected override void OnCreated() => rider = Object.GetAbove<Rider>();
}

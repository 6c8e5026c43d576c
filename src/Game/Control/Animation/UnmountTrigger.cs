namespace PexloGames;

/// <summary>Tells the rider what the clips of the model say: that it sits, or that it stands on the ground.</summary>
public sealed class UnmountTrigger : Component
{
    Rider? rider;

    [ByName] public void Mounted() => rider.Alive()?.Mounted();
    [ByName] public void Unmounted() => rider.Alive()?.Unmounted();

    protected override void OnCreated() => rider = Object.GetAbove<Rider>();
}

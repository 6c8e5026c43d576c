namespace PexloGames;

/// <summary>Tells the rider what the clips of the model say: that it sits, or that it stands on the ground.</summary>
public sealed class UnmountTrigger : Component
{
    public Rider rider = null!;

    [ByName] public void Mounted() => rider.Mounted();
    [ByName] public void Unmounted() => rider.Unmounted();
}

namespace PexloGames;

/// <summary>
/// Wind in the player's ears. The faster he rides, the louder it gets, and louder still where it blows him back. It plays on the audio
/// source beside it.
/// </summary>
public sealed class RideWind : Component
{
    const float strongAtSpeed = 14;

    /// <summary>The volume at a gallop.</summary>
    public float loudest = 0.55f;

    AudioSource air = null!;
    Vector3 previousPosition;

    /// <summary>Lets wind rise or fall towards a volume. It only plays while it can be heard.</summary>
    internal static void Blow(AudioSource air, float volume)
    {
        air.volume = Numbers.Toward(air.volume, volume, Time.Delta);
        if (air.volume > 0 != air.IsPlaying)
            if (air.IsPlaying) air.Stop();
            else air.Play();
    }

    protected override void OnCreated() => air = Object.Get<AudioSource>()!;

    protected override void Tick()
    {
        float speed = 0, against = 0;
        if (Time.Delta > 0 && Game.CurrentMountedDino is { } mount && SoundManager.Instance is { playMovementSounds: true })
        {
            speed = Vector3.Distance(previousPosition, mount.Object.Position) / Time.Delta;
            previousPosition = mount.Object.Position;
            if (Game.LocalRider?.joyPawn.isFlying == true) against = Headwind.Here.Alive()?.At(previousPosition).Length() ?? 0;
        }
        Blow(air, MathF.Min(1, (MathF.Min(1, speed / strongAtSpeed) + against) * loudest));
    }
}

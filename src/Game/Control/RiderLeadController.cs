namespace PexloGames;

/// <summary>Lets a dinosaur follow the rider on foot.</summary>
public sealed partial class RiderLeadController(Rider rider)
{
    public Signal OnFollowingDinoChanged { get; } = new();

    /// <summary>The dinosaur that follows.</summary>
    public Dino? followingDino
    {
        get => field.Alive();
        private set
        {
            rider.Unhear(field.Alive()?.Object.Leaving, Forget);
            field = value;
            rider.Hear(value.Alive()?.Object.Leaving, Forget);
            OnFollowingDinoChanged.Raise();
        }
    }

    /// <summary>Starts or stops leading the dinosaur that was ridden last.</summary>
    public void ToggleLead()
    {
        if (rider.MountedDino is not null) return;

        if (followingDino is { } led && led == rider.lastMountedDino) StopLeading();
        else LeadDino(rider.lastMountedDino);
    }

    /// <summary>Does nothing for other players' dinosaurs and while the rider is mounted.</summary>
    public void LeadDino(Dino? dino)
    {
        StopLeading();
        if (dino.Alive() is not { } found || found.Owner is { } owner && owner != rider) return;
        if (!rider.IsOnFoot) return;

        StartLeading(found);
    }

    public void StartLeading(Dino dino)
    {
        followingDino = dino;
        dino.AI?.StartFollowingPlayer(rider.Object, false);
    }

    public void StopLeading()
    {
        if (followingDino is not { } led) return;

        if (!led.Dead) rider.joyPawn.animator.Play("StopDino");
        led.DisableDinoAI();
        followingDino = null;
    }

    /// <summary>Called when the dinosaur is destroyed, for example because it was sold.</summary>
    void Forget() => followingDino = null;
}

namespace PexloGames;

/// <summary>The cloud of calming gas around a dinosaur during its capture. It rises from the whole body, and thickens with every hit.</summary>
public sealed class TamingEffectBehaviour : AbilityEffectBehaviour
{
    const int firstPulse = 800;
    const float swellSeconds = 1.5f, fadeSeconds = 0.33f, restingRate = 20, inward = -1;

    /// <summary>The last gas of a cloud lives so long.</summary>
    const float secondsToThinOut = 2.2f;

    /// <summary>Half the diagonal of a body for which the cloud has its own size.</summary>
    const float usualReach = 4.5f, leastScale = 0.5f, mostScale = 2;
    const float flinchDegrees = 34;

    public ParticleSystem domePsys = null!;
    public ParticleSystem? fencePSys, groundSwirlPsys, hexRingPsys, lightingDeathParticles;

    /// <summary>Shown anew where a canister bursts.</summary>
    public SceneObject? burst;

    BattleEntity? struck { get => field.Alive(); set; }

    /// <summary>The direction in which the canisters fly.</summary>
    Vector3 way;
    int hits;

    public override void Init(BattleEntity target, Renderer? casterRenderer, Renderer? targetRenderer, float effectDuration)
    {
        base.Init(target, casterRenderer, targetRenderer, effectDuration);
        struck = target;
        var body = targetRenderer?.Object ?? target.Object;
        way = casterRenderer is { } thrower ? (body.Position - thrower.Object.Position).x0z().Normalised() : -body.Forward;
        Object.Position = body.Position;
        if (targetRenderer is not SkinnedRenderer skin) return;

        var reach = skin.Bounds.Size / 2;
        Object.LocalScale = new(Math.Clamp(reach.Length() / usualReach, leastScale, mostScale));
        foreach (var system in Object.GetAllBelow<ParticleSystem>()) system.shape.skinnedMesh = skin;
        burst.Alive()?.Position = skin.Bounds.Centre - way * MathF.Min(reach.X, reach.Z);
    }

    public override void Play(bool shouldDoCameraShake) => PulseDome(firstPulse, 1);

    public void PulseDome(int emissionCount, float duration)
    {
        hits++;
        groundSwirlPsys.Alive()?.emission.rateMultiplier = (1 + hits) * Object.LocalScale.X / 2;
        burst.Alive()?.ActiveSelf = false;
        burst.Alive()?.ActiveSelf = true;
        struck?.Animator?.Flinch(way * flinchDegrees);

        Tweens.Kill(Id);
        var dome = domePsys.GetModules();
        Tweens.Sequence().As(Id)
            .OnStart(() => dome.emission.rateMultiplier = emissionCount)
            .Insert(0, Tweens.To(() => inward, speed => dome.lifetimeVelocity.radial = Curve.Constant(speed), 0, swellSeconds, this))
            .Wait(duration)
            .Append(Tweens.To(() => dome.emission.rateMultiplier, rate => dome.emission.rateMultiplier = rate, restingRate, fadeSeconds, this));
    }

    /// <summary>No more gas comes, and what is there disperses.</summary>
    public void ThinOut()
    {
        Tweens.Kill(Id);
        foreach (var system in Object.GetAllBelow<ParticleSystem>()) system.Stop();
        if (Object.Get<AudioSource>() is { } hiss) Tweens.To(() => hiss.volume, volume => hiss.volume = volume, 0, secondsToThinOut, this);
        Objects.Destroy(Object, secondsToThinOut);
    }
}

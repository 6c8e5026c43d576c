namespace PexloGames;

/// <summary>The dome of light over a dinosaur during its capture. It swells with every hit.</summary>
public sealed class TamingEffectBehaviour : AbilityEffectBehaviour
{
    const int firstPulse = 800;
    const float swellSeconds = 1.5f, fadeSeconds = 0.33f, restingRate = 20, inward = -1;

    public ParticleSystem domePsys = null!;
    public ParticleSystem? fencePSys, groundSwirlPsys, hexRingPsys, lightingDeathParticles;

    public override void Init(BattleEntity target, Renderer? casterRenderer, Renderer? targetRenderer, float effectDuration)
    {
        base.Init(target, casterRenderer, targetRenderer, effectDuration);
        Object.Position = (targetRenderer?.Object ?? target.Object).Position;
    }

    public override void Play(bool shouldDoCameraShake) => PulseDome(firstPulse, 1);

    public void PulseDome(int emissionCount, float duration)
    {
        Tweens.Kill(Id);
        var dome = domePsys.GetModules();
        Tweens.Sequence().As(Id)
            .OnStart(() => dome.emission.rateMultiplier = emissionCount)
            .Insert(0, Tweens.To(() => inward, speed => dome.lifetimeVelocity.radial = Curve.Constant(speed), 0, swellSeconds, this))
            .Wait(duration)
            .Append(Tweens.To(() => dome.emission.rateMultiplier, rate => dome.emission.rateMultiplier = rate, restingRate, fadeSeconds, this));
    }
}

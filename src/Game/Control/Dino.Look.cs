namespace PexloGames;

/// <summary>The look and the sounds of a dinosaur: its body, saddle, dust and roar.</summary>
public sealed partial class Dino
{
    const float secondsToFadeRoar = 0.5f;

    /// <summary>The parts of the body for one evolution.</summary>
    [ContentRecord]
    public sealed class EvolutionGeometry
    {
        public SkinnedRenderer? mesh;
    }

    public SceneObject? saddle;

    /// <summary>The first entry belongs to the first evolution.</summary>
    public EvolutionGeometry[] evolutionMeshes = [];

    /// <summary>One particle system for each foot, in the order that the animations use.</summary>
    public List<ParticleSystem> feetParticles = [], waterParticles = [];
    public List<ParticleSystem> flyingParticles = [];
    public int RunParticleAmount = 8, WalkParticleAmount = 3;
    public AnimationEventSoundData? roarSoundData, snortSoundData;

    ParticleSystem? xpGainParticleEffect, levelUpParticleEffect;

    public Signal OnRoarStarted { get; } = new();
    public Signal OnRoarFinished { get; } = new();

    public SkinnedRenderer? dinoMeshRenderer => evolutionMeshes.ElementAtOrDefault(EvolutionLevel - 1)?.mesh.Alive();

    /// <summary>How high its body reaches above its feet. On the ground, whoever has wings lays his crest back.</summary>
    public float Height
    {
        get
        {
            const float crestLaidBack = 0.78f;

            float upright = (dinoMeshRenderer?.mesh?.Bounds.Max.Y ?? 0) * Object.LocalScale.Y;
            return canFly && !animator.GetBool(AnimationManager.FLYING) ? upright * crestLaidBack : upright;
        }
    }

    /// <summary>True if somebody is to be seen on its back.</summary>
    public bool CarriesSomebody => NPCRidden || Owner is { PlayingAsDino: false } rider && rider.MountedDino == this;

    partial bool StandsInWater { get; }

    public void ToggleSaddle() => ToggleSaddle(dinoBlueprint?.IsSaddled == true);

    /// <summary>Does nothing for dinosaurs of other players, whose owners decide about the saddle.</summary>
    public void ToggleSaddle(bool on)
    {
        bool isOurs = netView is null or { IsMine: true } || Owner is null || Owner == Game.LocalRider;
        if (isOurs) saddle.Alive()?.ActiveSelf = on;
    }

    public void ToggleEvolutionGeometry(OnEvolutionChangedData data) => ToggleEvolutionGeometry(data.NewEvolution, true);

    public void ToggleEvolutionGeometry(bool active) => ToggleEvolutionGeometry(EvolutionLevel, active);

    /// <summary>Shows the body of one evolution and hides the others. With active false, all are hidden.</summary>
    public void ToggleEvolutionGeometry(int evoLevel, bool active)
    {
        if (evoLevel < 1 || evoLevel > evolutionMeshes.Length) return;

        for (int i = 0; i < evolutionMeshes.Length; i++)
            evolutionMeshes[i].mesh.Alive()?.Object.ActiveSelf = active && i == evoLevel - 1;
    }

    public void PlayRoar() => animator.SetTrigger(AnimationManager.ROAR);
    public void Snort() => animator.Object.Get<AnimationManager>()?.PlayEventSound(snortSoundData);

    /// <summary>Plays the pose in which the species is shown in the shop.</summary>
    public void PlayUIShopAnimation()
    {
        switch (species)
        {
            case Species.Ankylosaurus or Species.Stegosaurus or Species.Spinosaurus: animator.SetTrigger(AnimationManager.IN_COMBAT); break;
            case Species.Triceratops or Species.Velociraptor or Species.Tyrannosaurus or Species.Mosasaurus: animator.SetTrigger(AnimationManager.ROAR); break;
            case Species.Pteranodon: animator.SetTrigger(AnimationManager.FLYING); break;
        }
    }

    public void ToggleDrinkingAnimation(bool on) => animator.SetBool(AnimationManager.DRINKING, on);

    [ByName]
    public void ReachedRoarStartFrame()
    {
        animator.Object.Get<AnimationManager>()?.PlayEventSound(roarSoundData);
        OnRoarStarted.Raise();
    }

    [ByName] public void ReachedRoarFinishFrame() => OnRoarFinished.Raise();

    public void RoarAnimationStateExited()
    {
        OnRoarFinished.Raise();
        if (Object.IsActive) After(Wait.Seconds(secondsToFadeRoar), () => animator.Object.Get<AnimationManager>()?.StopEventSound(roarSoundData));
    }

    [ByName]
    public void SpawnFlyingParticle()
    {
        if (Owner is null && !playerControlled) return;
        foreach (var effect in flyingParticles) Restart(effect);
    }

    [ByName] public void SpawnWalkParticles(int footType) => MakeParticle(footType, WalkParticleAmount);
    [ByName] public void SpawnFeetParticles(int footType) => MakeParticle(footType, RunParticleAmount);

    /// <summary>Only dinosaurs of players raise dust.</summary>
    public void MakeParticle(int footType, int particleSize)
    {
        if (Owner is null && !playerControlled) return;
        bool wades = StandsInWater || Object.Get<Splasher>() is { InWater: true };
        var feet = wades ? waterParticles : feetParticles;
        if (footType < 0 || footType >= feet.Count) return;

        var effect = feet[footType];
        if (!wades)
        {
            if (effect.emission.bursts is not [var burst, ..]) effect.emission.bursts.Insert(0, burst = new ParticleBurst());
            (burst.time, burst.count) = (0, particleSize);
            effect.emission.rateOverTime = particleSize;
            PaintedGround.Tint(effect);
        }
        Restart(effect);
    }

    static void Restart(ParticleSystem effect)
    {
        effect.Object.ActiveSelf = false;
        effect.Object.ActiveSelf = true;
    }

    void ShowOverlays(bool on)
    {
        AI?.threatOverlay?.Switch(on);
        battleEntity?.Overlay.Alive()?.Switch(on);
    }

    void ShowXpGain(OnXPChangedData data)
    {
        if (Object.IsActive && xpGainParticleEffect.Alive() is null) xpGainParticleEffect = ShowEffect(ParticleEffects.GainXPEmission);
    }

    void ShowLevelUp(OnLevelChangedData data)
    {
        if (!Object.IsActive) return;

        Objects.Destroy(levelUpParticleEffect.Alive()?.Object);
        levelUpParticleEffect = ShowEffect(ParticleEffects.LevelUpEmission);
        if (IsMounted && PlayerScreen.IsWorldInSight && dinoBlueprint is PlayerDino own) GrowthNews.TellLevel(own, data);
    }

    /// <summary>On pages the effects are half as large.</summary>
    ParticleSystem? ShowEffect(ParticleEffects kind)
    {
        var effect = ParticleManager.Instance?.SpawnParticle(kind, Object.Position, 0);
        if (effect is null) return null;

        effect.Object.SetLayer(Object.Layer, effectChildren: true);
        if (Object.Layer == (int)Layers.Widgets) effect.Object.LocalScale *= 0.5f;
        return effect;
    }
}

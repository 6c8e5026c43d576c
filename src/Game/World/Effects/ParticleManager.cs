namespace PexloGames;

/// <summary>Creates the effects that many parts of the game share.</summary>
public sealed class ParticleManager : Component
{
    static readonly PerGame<ParticleManager?> live = new(() => null);

    public static ParticleManager? Instance => live.Value.Alive();

    public static Template? GetParticleEffectPrefab(ParticleEffects effect) => Assets.Template(effect.ToString());

    /// <summary>The effect is destroyed after this many seconds. With a duration of 0 it is destroyed at its end, and never if it loops.</summary>
    public ParticleSystem? SpawnParticle(ParticleEffects effectType, Vector3 position, float duration)
    {
        if (GetParticleEffectPrefab(effectType) is not { } prefab) return null;

        var effect = Objects.Copy(prefab, position, under: Object);
        var system = effect.Get<ParticleSystem>()!;
        if (duration != 0) Objects.Destroy(effect, duration);
        else if (!system.main.loop) Objects.Destroy(effect, system.main.duration);
        SoundManager.Instance?.PlayOnce(effect.Get<AudioSource>(), 1);
        return system;
    }

    /// <summary>Plays the effect in front of a widget.</summary>
    public ParticleSystem? SpawnParticle(ParticleEffects effectType, SceneObject widget)
    {
        if (SpawnParticle(effectType, widget.Position, 0) is not { } system) return null;

        system.Object.SetParent(widget);
        system.Object.SetLayerBelow(widget.Layer);
        return system;
    }

    /// <summary>For effects of the interface, which place themselves.</summary>
    public AbilityEffectBehaviour? SpawnAbilityEffectParticle(ParticleEffects effectType)
    {
        if (GetParticleEffectPrefab(effectType) is { } prefab) return Objects.Copy(prefab).Get<AbilityEffectBehaviour>();

        Debug.LogError("Failed to load AbilityEffect Prefab : " + effectType);
        return null;
    }

    protected override void OnCreated()
    {
        if (!live.Claim(this)) Debug.LogError("There are two ParticleManager instances");
    }
}

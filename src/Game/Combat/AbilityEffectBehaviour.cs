namespace PexloGames;

/// <summary>A visible effect between two fighters. It ends when its target dies.</summary>
public partial class AbilityEffectBehaviour : Component
{
    const string SHADER_FEAT_FLOODFILL = "_FLOODFILL_ON", MAT_PROP_FLOODFILL = "_FloodFill", MAT_PROP_FLOODFILLTINT = "_FloodFillTint";

    BattleEntity? targetEntity { get => field.Alive(); set; }
    float effectDuration;

    /// <summary>Covers a body with one colour. 0 shows only its own colours, 1 only the given one.</summary>
    public static void SetFloodFill(Renderer renderer, float amount, Colour colour)
    {
        var skins = renderer.OwnMaterials;
        for (int i = 0; i < skins.Count; i++)
        {
            skins[i].Set(MAT_PROP_FLOODFILLTINT, colour);
            skins[i].Set(MAT_PROP_FLOODFILL, amount);
            skins[i].SetKeyword(SHADER_FEAT_FLOODFILL, amount > 0);
        }
    }

    /// <summary>With a duration of 0 the effect stays until somebody ends it.</summary>
    public virtual void Init(BattleEntity target, Renderer? casterRenderer, Renderer? targetRenderer, float effectDuration)
    {
        LeaveTarget();
        targetEntity = target;
        this.effectDuration = effectDuration;
        Hear(target.OnDeath, HandleTargetDeath);
        Hear(target.OnEntityDestroyed, EarlyDestroy);
    }

    public virtual void Play(bool shouldDoCameraShake) { }

    public virtual void EarlyDestroy() => Tweens.Kill(Id);

    protected override void OnStarted()
    {
        if (effectDuration > 0) Objects.Destroy(Object, 2 * effectDuration);
    }

    protected override void OnDestroyed() => Tweens.Kill(Id);

    void HandleTargetDeath(BattleEntity dead)
    {
        Unhear(dead.OnDeath, HandleTargetDeath);
        EarlyDestroy();
    }

    void LeaveTarget()
    {
        Unhear(targetEntity?.OnDeath, HandleTargetDeath);
        Unhear(targetEntity?.OnEntityDestroyed, EarlyDestroy);
    }
}

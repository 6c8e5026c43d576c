using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace PexloGames.Abilities;

/// <summary>
/// An ability of a dinosaur: a spell that is cast, or a talent that is always active. Every fighter has its own copies of the
/// templates in content. All values depend on the ability's level.
/// </summary>
public abstract partial class AbilityBase : Component
{
    const int superLevels = 10, spellLevels = 6, talentLevels = 2;

    /// <summary>If it is empty, the name of the class is used.</summary>
    public string _name = "";

    /// <summary>The points that were spent on it; 0 if it is not learnt. For the player's own dinosaurs the value is read from their record.</summary>
    public int BaseLevel
    {
        get => Record is { } record ? record.LevelOf(Key) : field;
        set
        {
            if (Record is { } record) record.Learn(Key, value);
            else field = value;
        }
    }

    /// <summary>Sent to other players together with the level.</summary>
    [FromCode] public int Stacks;

    /// <summary>The sprite on buttons and in lists.</summary>
    public string icon = "";

    public AudioClip? activateAbilitySound;
    public Template? effect;

    /// <summary>The fighter that has the ability. Not set for the template.</summary>
    [FromCode] public BattleEntity entity = null!;

    readonly List<Func<int, string>> descriptionParams = [];

    /// <summary>Seconds until it can be used again.</summary>
    public float CurrentCooldown { get; set; }

    /// <summary>True for the attack and the block, which every dinosaur has from the start. Their levels are not saved.</summary>
    public virtual bool IsBasicAbility => false;

    /// <summary>True for the strongest spell of a class.</summary>
    public virtual bool IsSuper => false;

    public bool IsTalent => this is Talent;
    public bool IsSpell => this is Ability;

    /// <summary>A term to be translated. <see cref="AbilityColours"/> contains its colour.</summary>
    public string KindName => IsTalent ? "Passive" : IsSuper ? "Super" : "Active";

    public int Level => BaseLevel + BoostedPoints;
    public int BoostedPoints => this is BasicAttack or Block ? 1 : 0;

    PlayerDino? Record => IsBasicAbility ? null : entity.Alive()?.Dino?.dinoBlueprint as PlayerDino;

    /// <summary>The key in saves and messages.</summary>
    public string Key => field ??= ToSentenceCase(GetType().Name);
    public string Name => _name != "" ? _name : _name = Key;
    public string SpriteName => icon;

    /// <summary>The dinosaur's level at which the next point can be spent.</summary>
    public int RequiredUnitLevelToIncrease() => LevelReqIncrement() * (BaseLevel + (IsTalent ? 0 : 1));

    public int LevelReqIncrement() => IsSuper ? superLevels : IsSpell ? spellLevels : talentLevels;

    /// <summary>True if a point can raise it now. The attack and the block grow by themselves.</summary>
    public bool CanBeLearntBy(BattleEntity owner) => !IsBasicAbility && CanLevelUp(owner);

    public bool CanLevelUp(BattleEntity owner) => owner.Level >= RequiredUnitLevelToIncrease();
    public bool CanCast() => CurrentCooldown == 0 && Level > 0;

    public void LevelUp() => BaseLevel++;

    public void ResetLevel() => BaseLevel = 0;
    public void UpdateCooldown() => CurrentCooldown = MathF.Max(0, CurrentCooldown - Time.Delta);

    /// <summary>The description, followed by the values for the current level and the next one.</summary>
    public string GetDescription()
    {
        var text = new StringBuilder(GetSummary());
        if (Level > 0)
        {
            text.Append('\n').Append(Say("Current Level:")).Append('\n');
            foreach (var line in descriptionParams) text.Append(line(Level)).Append('\n');
        }
        text.Append('\n').Append(Say("Next Level:"));
        foreach (var line in descriptionParams) text.Append('\n').Append(line(Level + 1));
        return text.ToString();
    }

    public string GetSummary() => Summary(entity.Alive()?.Dino?.species.ToString() ?? "Dino") + "\n";

    public static string ToSentenceCase(string name) => WordEnd().Replace(name, "$0 ");

    /// <summary>Called once when the fighter gets the ability. Derived classes add the lines of their description here.</summary>
    public virtual void OnInitialize() { }

    public virtual void OnDamageReceived(BattleEntity? source, float damage) { }
    public virtual void OnBasicAttackReceived(BattleEntity source, BasicAttack attack) { }
    public virtual void OnBasicAttackGiven(BattleEntity target, BasicAttack attack) { }

    protected virtual string Summary(string dino) => "";

    protected void AddTextParameter(Func<int, string> line) => descriptionParams.Add(line);

    /// <summary>Translates a text and fills in the values.</summary>
    protected static string Say(string text, params object?[] values) =>
        string.Format(CultureInfo.InvariantCulture, Terms.Translation(text) ?? text, [.. values.Select(Terms.Write)]);

    protected static float Percent(int n) => n * 0.01f;

    /// <summary>Shows an effect at a place in the world for some seconds.</summary>
    protected void SpawnEffect(Template? effect, Vector3 position, float duration) => SpawnEffectFacing(effect, position, Vector3.Zero, duration);

    /// <summary>Shows an effect that follows a part of the body.</summary>
    protected SceneObject? SpawnEffect(Template? effect, SceneObject on, float duration) => SpawnEffectFacing(effect, on, Vector3.Zero, duration);

    protected void SpawnEffectFacing(Template? effect, Vector3 position, Vector3 direction, float duration)
    {
        if (effect is not null) Objects.Destroy(SpawnEffectFacing(effect, position, direction), duration);
    }

    protected SceneObject? SpawnEffectFacing(Template? effect, SceneObject on, Vector3 direction, float duration)
    {
        if (effect is null) return null;

        var spawned = SpawnEffectFacing(effect, on.Position, direction);
        spawned.SetParent(on);
        Objects.Destroy(spawned, duration);
        return spawned;
    }

    /// <summary>The effect has no end, so the caller has to destroy it.</summary>
    protected SceneObject SpawnEffectFacing(Template effect, Vector3 position, Vector3 direction)
    {
        var spawned = Objects.Leave(entity.Object, effect, position, Quaternion.Identity);
        if (direction != Vector3.Zero) spawned.Forward = direction;
        return spawned;
    }

    /// <summary>Reuses the effect instead of creating it each time.</summary>
    protected TimedEffect? SpawnPooledEffect(Template? effect)
    {
        if (effect is null) return null;

        var pooled = Objects.Copy(effect, entity.Object);
        pooled.LocalPosition = Vector3.Zero;
        var timed = pooled.Add<TimedEffect>();
        timed.Hide();
        return timed;
    }

    protected static void ShowPooledEffect(TimedEffect? pooled, Vector3 position, float duration)
    {
        if (pooled.Alive() is not { } timed) return;

        timed.Object.Position = position;
        timed.Show(duration);
    }

    [GeneratedRegex("[a-z](?=[A-Z])")]
    private static partial Regex WordEnd();
}

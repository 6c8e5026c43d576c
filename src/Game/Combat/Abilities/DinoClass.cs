namespace PexloGames;

/// <summary>A class of dinosaurs with its abilities: an attack, three spells including the block, and four talents.</summary>
public sealed class DinoClass : DataAsset
{
    public const int MAX_SPELLS = 3;

    public string description = "";
    public string genusSprite = "";
    public Template basicAttack = null!;
    public Template spell1 = null!, spell2 = null!, spell3 = null!;
    public Template talent1 = null!, talent2 = null!, talent3 = null!, talent4 = null!;

    /// <summary>The templates, in the order of the slots. They belong to no fighter and cannot be cast.</summary>
    public IReadOnlyList<Ability> Spells => field ??= [Of<Ability>(spell1), Of<Ability>(spell2), Of<Ability>(spell3)];
    public IReadOnlyList<Talent> Talents => field ??= [Of<Talent>(talent1), Of<Talent>(talent2), Of<Talent>(talent3), Of<Talent>(talent4)];

    public string GetDescription() => description;

    static T Of<T>(Template template) where T : AbilityBase => template.Get<T>() ?? throw new InvalidOperationException($"{template} is no {typeof(T).Name}");
}

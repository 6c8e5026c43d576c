namespace PexloGames;

/// <summary>One kind of dinosaur: what it is called, how strong it is and what it costs. Every dinosaur of the game refers to one.</summary>
public sealed partial class CharacterData : DataAsset
{
    public const float SELL_VALUE_PERCENT = 0.2f;
    public const string UNLOCKED_PREFIX = "Unlocked_";

    /// <summary>The ID names the kind in saves and in messages between players, so it must never change.</summary>
    public int ID;
    public string Name = "";
    public Template prefab = null!;
    public Species species;
    public Rarity Rarity = Rarity.Common;
    /// <summary>True if the species has two variants. The last letter of the asset's name, A or B, tells which one this is.</summary>
    public bool HasABVariant;
    public bool IsPremium;
    public float displayModelScale = 1;
    public string silhouetteSprite = "";
    public DinoClass dinoClass = null!;
    public string portraitSpriteEvo0 = "", portraitSpriteEvo1 = "", portraitSpriteEvo2 = "";
    public int BaseSilverCost;
    public int[] GemCostForEvolution = new int[3];
    /// <summary>Multiplies its price in food, its worth as food and the experience it needs for a level.</summary>
    public float foodCostFactor = 1;
    public float DataGeneratedPerInterval;
    /// <summary>How strong the species is beside others, from 0 to 7.</summary>
    public float strengthIndex;
    public float baseHealth = 2000;
    public float baseDamage = 175;
    /// <summary>The price of each evolution, from the first one.</summary>
    public EvolutionRequirements[] evolutionRequirements = [];
    public bool[] canFlyAtEvolution = new bool[3];

    public CharacterData() { }

    public CharacterData(CharacterData other)
    {
        ID = other.ID;
        species = other.species;
        prefab = other.prefab;
        Name = other.Name;
        Rarity = other.Rarity;
    }

    public DinoClass DinoClass => dinoClass;

    public int SellPrice => (int)(BaseSilverCost * SELL_VALUE_PERCENT);

    /// <summary>Whether the player has ever owned this kind.</summary>
    public bool Unlocked
    {
        get => Preferences.Protected.GetBool(UNLOCKED_PREFIX + ID);
        set => Preferences.Protected.SetBool(UNLOCKED_PREFIX + ID, value);
    }

    public HabitatClass GetHabitatForChar() => HabitatOf(species);

    public static HabitatClass HabitatOf(Species species) => species switch
    {
        Species.Velociraptor or Species.Pteranodon => HabitatClass.B,
        Species.Tyrannosaurus or Species.Spinosaurus or Species.Mosasaurus => HabitatClass.C,
        _ => HabitatClass.A,
    };

    public string GetPortraitSprite(int evoLevel)
    {
        if (evoLevel == 3) return portraitSpriteEvo2;
        if (evoLevel == 2) return portraitSpriteEvo1;
        if (evoLevel != 1) Debug.LogWarning($"Getting portrait for invalid Evo level -- {evoLevel} ");
        return portraitSpriteEvo0;
    }

    /// <summary>The whole animal. Its picture has the name of its head's.</summary>
    public string GetFigureSprite(int evoLevel) => GetPortraitSprite(evoLevel).Replace("portrait/", "dino/", StringComparison.Ordinal);
    public string GetGenusSprite() => dinoClass.genusSprite;

    public float CalculateTotalHealth(int level) => baseHealth + Game.PLAYER_HP_PER_LEVEL * level;

    /// <summary>Levels add no damage to the player's dinosaurs: they hit harder through the abilities that they learn.</summary>
    public float CalculateBaseDamage(int level) => baseDamage + Game.PLAYER_DAMAGE_PER_LEVEL * level;

    public float CalculateTotalHealthAI(int level) => Game.AI_BASE_HP_SCALE * baseHealth + Game.AI_HP_PER_LEVEL * level;
    public float CalculateBaseDamageAI(int level) => Game.AI_BASE_DAMAGE_SCALE * baseDamage + Game.AI_DAMAGE_PER_LEVEL * level;
}

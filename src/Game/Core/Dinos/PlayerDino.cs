namespace PexloGames;

/// <summary>A dinosaur that the player owns. It learns, and saves itself whenever it changes.</summary>
public sealed partial class PlayerDino : DinoBlueprint
{
    const int xpStep = 5, xpBelowNextLevel = 50;

    PlayerDinoKeys? keys;
    bool isSaddled;

    /// <summary>What the record names when nobody knows that kind any more. Another one stands in, and the record keeps its word.</summary>
    int? unknownCharacterID;

    /// <summary>The dinosaur that was saved under this ID. Its health keeps its share of the total; one that lay beaten when the game ended has woken up.</summary>
    public PlayerDino(int id) : base(id)
    {
        Load();
        int health = Store.GetInt(Keys.CurrentHealth, 1), total = Store.GetInt(Keys.TotalHealth, health);
        float newTotal = characterData.CalculateTotalHealth(Level);
        float newHealth = total <= 0 ? newTotal : health <= 0 ? newTotal * BattleEntity.healthAfterStoryDeath : MathF.Ceiling(newTotal * health / total);
        Initialize(characterData, Level, newHealth);
        InitializeCallbacks();
    }

    /// <summary>Any dinosaur that becomes the player's. It keeps its level, as far as its evolution allows, and is well again.</summary>
    public PlayerDino(DinoBlueprint blueprint) : base(blueprint)
    {
        int level = Math.Clamp(blueprint.Level, DifficultyCurves.MIN_DINO_LEVEL, EvolutionLevelCap(CurrentEvolutionLevel));
        int[] bounds = ScaledXPBounds();
        experienceBasedLeveller = new(bounds[level - 1], bounds);
        UpdateStats();
        ResetHealth();
        InitializeCallbacks();
    }

    /// <summary>Its body in the world, while it has one that can fight.</summary>
    public BattleEntity? CurrentBattleEntity { get => field.Alive(); set; }

    public ExperienceBasedLeveller experienceBasedLeveller
    {
        get => (ExperienceBasedLeveller)LevelableImplementation;
        set => LevelableImplementation = value;
    }

    public override bool IsSaddled => isSaddled;

    static PreferenceStore Store => Preferences.Protected;

    bool HasRecord => FacilityEntityID != DefaultFacilityManager.ENTITY_NO_FACILITY_ID;

    PlayerDinoKeys Keys => keys is { } known && known.EntityID == FacilityEntityID ? known : keys = new(FacilityEntityID, SAVELOAD_PREFIX);

    public void SetBattleEntity(BattleEntity? entity) => CurrentBattleEntity = entity;

    public void SetIsSaddled(bool saddled)
    {
        isSaddled = saddled;
        Save();
    }

    public override bool Evolve(int numEvolutions)
    {
        if (!base.Evolve(numEvolutions)) return false;

        Save();
        return true;
    }

    /// <summary>Spends what the next evolution asks for and comes some percent nearer to it. Whether it evolved.</summary>
    public bool TryToEvolve()
    {
        if (!this.CanEvolve()) return false;

        var step = characterData.evolutionRequirements[CurrentEvolutionLevel - 1];
        if (!step.RequirementsMet() || !step.UseRequirements()) return false;

        EvolutionPercent += step.GetRandomPercent();
        if (EvolutionPercent == 100) return Evolve(1);

        Save();
        return false;
    }

    /// <summary>One that lives nowhere has no record.</summary>
    public void Save()
    {
        if (!HasRecord) return;

        Store.SetInt(Keys.CharacterID, unknownCharacterID ?? characterData.ID);
        SaveHealth();
        Store.SetInt(Keys.EvolutionLevel, CurrentEvolutionLevel);
        Store.SetInt(Keys.XP, experienceBasedLeveller.XP);
        Store.SetInt(Keys.Level, Level);
        Store.SetInt(Keys.CurrentLevelXP, experienceBasedLeveller.XP);
        Store.SetBool(Keys.IsSaddled, isSaddled);
        Store.SetInt(Keys.EvolutionPercent, EvolutionPercent);
    }

    /// <summary>Under an ID that another dinosaur may have had: what that one learnt and gathered is not this one's.</summary>
    public void BeginRecord()
    {
        Store.DeleteAllThatBeginWith(SAVELOAD_PREFIX + "_");
        Save();
        SaveLearnt();
    }

    void SaveHealth()
    {
        if (!HasRecord) return;

        Store.SetInt(Keys.CurrentHealth, WholeHealth(PvPHealthBank.StoryHealthOf(this)));
        Store.SetInt(Keys.TotalHealth, (int)CurrentStats.TotalHealth);
    }

    void Load()
    {
        EvolutionPercent = Store.GetInt(Keys.EvolutionPercent);
        isSaddled = Store.GetBool(Keys.IsSaddled);
        int characterID = Store.GetInt(Keys.CharacterID);
        characterData = CharacterDataContainer.GetCharacterData(characterID);
        if (characterData.ID != characterID) unknownCharacterID = characterID;
        CurrentEvolutionLevel = Store.GetInt(Keys.EvolutionLevel);
        ClampEvolutionLevel();
        experienceBasedLeveller = LoadLeveller(ScaledXPBounds());
    }

    ExperienceBasedLeveller LoadLeveller(int[] bounds)
    {
        // Once, only the experience was saved.
        if (!Store.Has(Keys.Level) && Store.Has(Keys.XP))
            return new(Math.Clamp(Store.GetInt(Keys.XP), 0, DifficultyCurves.XPandLevelCurve[^1]), bounds);

        int level = Math.Clamp(Store.GetInt(Keys.Level, 1), 1, bounds.Length), xp = Store.GetInt(Keys.CurrentLevelXP);
        if (level < bounds.Length && xp >= bounds[level])
        {
            int allowed = Math.Max(bounds[level] - xpBelowNextLevel, bounds[level - 1]);
            Debug.Log($"Current Level XP was {xp}, which is higher than {bounds[level]}. Setting it to {allowed}");
            xp = allowed;
        }
        return new(level, xp, bounds);
    }

    /// <summary>What each level takes, for its species.</summary>
    int[] ScaledXPBounds() => [.. DifficultyCurves.XPandLevelCurve.Select(xp => (int)MathF.Round(xp * characterData.foodCostFactor) / xpStep * xpStep)];

    void InitializeCallbacks()
    {
        experienceBasedLeveller.OnLevelChanged += _ => UpdateStats();
        experienceBasedLeveller.OnXPChanged += _ => Save();
        CurrentLevelCap = EvolutionLevelCap(CurrentEvolutionLevel);
        OnCurrentHealthChanged += SaveHealth;
    }

    void UpdateStats()
    {
        Stats.TotalHealth = characterData.CalculateTotalHealth(Level);
        Stats.BaseDamage = characterData.CalculateBaseDamage(Level);
    }
}

namespace PexloGames;

/// <summary>A dinosaur that the player owns. It gains experience, and saves itself after every change.</summary>
public sealed partial class PlayerDino : DinoBlueprint
{
    const int xpStep = 5, xpBelowNextLevel = 50, smallLevel = 300;

    PlayerDinoKeys? keys;
    bool isSaddled;

    /// <summary>The saved kind, if this version of the game does not know it. Another kind stands in, and saving keeps the original ID.</summary>
    int? unknownCharacterID;

    /// <summary>Loads a saved dinosaur. It keeps its share of full health; one that was defeated when the game closed has recovered.</summary>
    public PlayerDino(int id) : base(id)
    {
        Load();
        int health = Store.GetInt(Keys.CurrentHealth, 1), total = Store.GetInt(Keys.TotalHealth, health);
        float newTotal = characterData.CalculateTotalHealth(Level);
        float newHealth = total <= 0 ? newTotal : health <= 0 ? newTotal * BattleEntity.healthAfterStoryDeath : MathF.Ceiling(newTotal * health / total);
        Initialize(characterData, Level, newHealth);
        InitializeCallbacks();
    }

    /// <summary>
    /// Makes any dinosaur the player's own. It keeps its level if its evolution allows it, and gets full health. One that was made for the story becomes
    /// what it will be when it is loaded: the kind in the list that has its ID.
    /// </summary>
    public PlayerDino(DinoBlueprint blueprint) : base(blueprint)
    {
        characterData = CharacterDataContainer.characters.GetValueOrDefault(characterData.ID, characterData);
        int level = Math.Clamp(blueprint.Level, DifficultyCurves.MIN_DINO_LEVEL, EvolutionLevelCap(CurrentEvolutionLevel));
        int[] bounds = ScaledXPBounds();
        experienceBasedLeveller = new(bounds[level - 1], bounds);
        UpdateStats();
        ResetHealth();
        InitializeCallbacks();
    }

    /// <summary>Its body in the world, if there is one that can fight.</summary>
    public BattleEntity? CurrentBattleEntity { get => field.Alive(); set; }

    public ExperienceBasedLeveller experienceBasedLeveller
    {
        get => (ExperienceBasedLeveller)LevelableImplementation;
        set => LevelableImplementation = value;
    }

    /// <summary>The food for its next meal, which gives as much experience: a fifth of the present level.</summary>
    public int NextMeal
    {
        get
        {
            int needed = experienceBasedLeveller.Step.Needed;
            return needed < smallLevel ? DifficultyCurves.MIN_FOOD_COST_PER_FEED : needed / DifficultyCurves.MAX_NUM_CLICKS_TO_LEVEL_UP;
        }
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

    /// <summary>Pays for one step towards the next evolution and adds its percent. Returns whether the dinosaur evolved.</summary>
    public bool TryToEvolve()
    {
        if (!this.CanEvolve()) return false;

        var step = characterData.evolutionRequirements[CurrentEvolutionLevel - 1];
        bool hasEvolved = false;
        if (step.RequirementsMet())
            step.UseRequirements(() =>
            {
                EvolutionPercent += step.GetRandomPercent();
                hasEvolved = EvolutionPercent == 100 && Evolve(1);
                if (!hasEvolved) Save();
            });
        return hasEvolved;
    }

    /// <summary>Saves the dinosaur. One that lives in no facility has no record and is not saved.</summary>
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

    /// <summary>Starts a new record. IDs are used again, so whatever an earlier dinosaur left under this one is deleted first.</summary>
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
        // Old saves hold the experience and no level.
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

    /// <summary>The experience at which each level begins, scaled for the species.</summary>
    int[] ScaledXPBounds() => [.. DifficultyCurves.XPandLevelCurve.Select(xp => (int)MathF.Round(xp * characterData.foodCostFactor) / xpStep * xpStep)];

    void InitializeCallbacks()
    {
        experienceBasedLeveller.OnLevelChanged.Add(_ => UpdateStats());
        experienceBasedLeveller.OnXPChanged.Add(_ => Save());
        CurrentLevelCap = EvolutionLevelCap(CurrentEvolutionLevel);
        OnCurrentHealthChanged.Add(SaveHealth);
    }

    void UpdateStats()
    {
        Stats.TotalHealth = characterData.CalculateTotalHealth(Level);
        Stats.BaseDamage = characterData.CalculateBaseDamage(Level);
    }
}

using System.Globalization;

namespace PexloGames;

/// <summary>The saved state of a habitat: class, level, dinosaurs and a running upgrade. It exists even while the base is not loaded.</summary>
public sealed partial class HabitatData
{
    public const string HABITAT_LEVEL_PREFIX = "HabitatLevel_", HABITAT_TYPE_PREFIX = "HabitatType_", UPGRADE_FINISH_TIME_PREFIX = "HabitatUpgradeFinishTime_";

    const int dinosPerLevel = 2;

    readonly IFacility habitatFacility;
    readonly HabitatUpgrades upgradeRecipes;
    readonly string levelKey, typeKey, finishTimeKey;

    public HabitatData(IFacility habitatFacility, int habitatID, HabitatUpgrades habitatUpgrades)
    {
        this.habitatFacility = habitatFacility;
        upgradeRecipes = habitatUpgrades;
        this.habitatID = habitatID;
        string id = habitatID.ToString(CultureInfo.InvariantCulture);
        (levelKey, typeKey, finishTimeKey) = (HABITAT_LEVEL_PREFIX + id, HABITAT_TYPE_PREFIX + id, UPGRADE_FINISH_TIME_PREFIX + id);
        habitatClass = (HabitatClass)Preferences.Protected.GetInt(typeKey);
        habitatLevel = (HabitatLevel)Math.Clamp(Preferences.Protected.GetInt(levelKey), 0, (int)HabitatLevel.Ultimate);
        LoadHabitatUpgradeState();
    }

    /// <summary>Raised when an upgrade is over.</summary>
    public Signal UpgradeTimerFinished { get; } = new();

    /// <summary>Equals the number of its place in the base and of its slot in the facility.</summary>
    public int habitatID { get; }
    public HabitatClass habitatClass { get; private set; }
    public HabitatLevel habitatLevel { get; private set; }

    /// <summary>All dinosaurs that live here, including one that is outside.</summary>
    public List<PlayerDino> Characters => Slot.ConvertAll(static entry => (PlayerDino)entry.OccupyingEntity);

    public bool IsEverybodyHome => Slot.TrueForAll(static entry => entry.entityIsPresent);

    public bool IsUpgrading { get; private set; }
    public TimeDelay? habitatUpgradeTimeDelay { get => field.Alive(); private set; }
    public int PopulationCap => PopulationCapOf(habitatLevel);

    List<EntitySlotData<IFacilityEntity>> Slot => habitatFacility.GetEntitySlotDataList(habitatID) ?? [];

    public static int PopulationCapOf(HabitatLevel level) => ((int)level + 1) * dinosPerLevel;

    public PlayerDino? GetInhabitant(int facilityEntityID) => Characters.Find(dino => dino.FacilityEntityID == facilityEntityID);
    public bool IsHabitatAbleToUpgrade() => habitatLevel < HabitatLevel.Ultimate;

    /// <summary>A dinosaur that is outside keeps its place.</summary>
    public int InhabitantCount => Slot.Count;
    public bool HasFreeSpot() => InhabitantCount < PopulationCap;

    /// <summary>The recipe of the next level, or null at the highest one.</summary>
    public CraftingRecipe? NextLevel => IsHabitatAbleToUpgrade() ? upgradeRecipes.GetUpgradeRecipe(habitatClass, (int)habitatLevel) : null;

    public void AddDino(Dino dino) => dino.Settle(habitatFacility, habitatID);

    public void StartUpgradeTimer() => StartUpgradeTimer(NextLevel?.MinutesToComplete ?? 0);

    public void StartUpgradeTimer(float upgradeDelay)
    {
        var finish = TimeProvider.Now.AddMinutes(upgradeDelay);
        PreferencesUtility.SaveDateTime(finishTimeKey, finish);
        StartUpgradeTimer(finish, upgradeDelay);
    }

    /// <param name="totalUpgradeTime">In minutes.</param>
    public void StartUpgradeTimer(DateTime finishTime, float totalUpgradeTime)
    {
        IsUpgrading = true;
        habitatUpgradeTimeDelay = TimeDelaySpawner.Instance.SpawnTimeDelay("Upgrading", finishTime, totalUpgradeTime, FinishHabitatUpgrade);
    }

    /// <summary>Finishes the upgrade now, whatever time is left.</summary>
    public void FinishHabitatUpgrade()
    {
        ClearHabitatUpgradeTimer();
        if (IsHabitatAbleToUpgrade()) SetLevel(habitatLevel + 1);
        UpgradeTimerFinished.Raise();
    }

    /// <summary>Ends the upgrade. The level stays the same.</summary>
    public void ClearHabitatUpgradeTimer()
    {
        PreferencesUtility.ClearDateTimePref(finishTimeKey);
        IsUpgrading = false;
        habitatUpgradeTimeDelay?.StopTimer();
        habitatUpgradeTimeDelay = null; // it still exists for a moment, and the sign would go on counting
    }

    /// <summary>Resets the saved state, so that the next habitat in this place begins at the lowest level.</summary>
    public void HabitatDestroyed()
    {
        ClearHabitatUpgradeTimer();
        SetLevel(HabitatLevel.Basic);
        habitatClass = HabitatClass.A;
        Preferences.Protected.SetInt(typeKey, (int)habitatClass);
    }

    void SetLevel(HabitatLevel level)
    {
        habitatLevel = level;
        Preferences.Protected.SetInt(levelKey, (int)level);
    }

    /// <summary>Continues an upgrade. It may have ended while the game was closed.</summary>
    void LoadHabitatUpgradeState()
    {
        if (PreferencesUtility.GetDateTime(finishTimeKey) is not { } finish) return;

        float minutes = upgradeRecipes.GetUpgradeRecipe(habitatClass, (int)habitatLevel)?.MinutesToComplete ?? 0;
        finish = TimeProvider.EndOf(finish, minutes);
        PreferencesUtility.SaveDateTime(finishTimeKey, finish);
        StartUpgradeTimer(finish, minutes);
    }
}

/*
 * Holds the status, habitat class and end of building of one place, and mirrors them in the
 * preferences under three keys that end in the node's ID. The constructor reads them back; later
 * changes go through Set, SetStatus and ForgetTime, which write memory and preferences together.
 * Choosing a habitat stores no end time: that happens only in SpawnBuildTimeDelay.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The saved state of a place for a habitat.</summary>
public sealed class BuildableHabitatNodeData
{
    public const string NODE_STATUS_PREFIX = "HabitatNodeStatus", BUILD_TIMER_PREFIX = "HabitatBuildFinishTime";

    readonly string statusKey, finishTimeKey, typeKey;

    public BuildableHabitatNodeData(int habitatNodeID)
    {
        this.habitatNodeID = habitatNodeID;
        // ID 3 gives "HabitatNodeStatus3", whatever the language of the system. Changing a prefix
        // or an ID cuts the place off from its saved state.
        string id = habitatNodeID.ToString(CultureInfo.InvariantCulture);
        (statusKey, finishTimeKey, typeKey) = (NODE_STATUS_PREFIX + id, BUILD_TIMER_PREFIX + id, HabitatData.HABITAT_TYPE_PREFIX + id);
        // Enums are stored as numbers, so renumbering their members changes what existing saves
        // mean.
        nodeStatus = (HabitatNodeStatus)Preferences.Protected.GetInt(statusKey);
        habitatClass = (HabitatClass)Preferences.Protected.GetInt(typeKey);
        constructionCompletionTime = PreferencesUtility.GetDateTime(finishTimeKey);
    }

    public int habitatNodeID { get; }
    public HabitatNodeStatus nodeStatus { get; private set; }
    public HabitatClass habitatClass { get; private set; }

    /// <summary>Null while nothing is being built.</summary>
    public DateTime? constructionCompletionTime { get; private set; }

    public void BuildHabitat(HabitatClass habitatClass) => Set(HabitatNodeStatus.IsBuilding, habitatClass);
    public void BuildHabitatInstant(HabitatClass habitatClass) => Set(HabitatNodeStatus.Finished, habitatClass);

    public void SetConstructionFinished()
    {
        SetStatus(HabitatNodeStatus.Finished);
        ForgetTime();
    }

    public void ResetBuildableNodeStatus()
    {
        // The habitat class stays stored; only the status tells that nothing stands here.
        SetStatus(HabitatNodeStatus.None);
        ForgetTime();
    }

    /// <summary>Starts the timer for the end of the building, or continues one from an earlier run. Returns null if the building is finished.</summary>
    public TimeDelay? SpawnBuildTimeDelay(float minutesToConstruct)
    {
        // The end is saved as a point in time, not as time left. Whoever starts 30 minutes of
        // building and returns after 40 gets null here. Only the field is cleared; the saved time
        // goes when the caller reports the end through SetConstructionFinished.
        if (constructionCompletionTime is { } known && TimeProvider.TimeHasPassed(known))
        {
            constructionCompletionTime = null;
            return null;
        }
        var finish = TimeProvider.EndOf(constructionCompletionTime, minutesToConstruct);
        constructionCompletionTime = finish;
        PreferencesUtility.SaveDateTime(finishTimeKey, finish);
        return TimeDelaySpawner.Instance.SpawnTimeDelay("HabitatBuildingTimerPexloGames", finish, minutesToConstruct);
    }

    void Set(HabitatNodeStatus status, HabitatClass habitatClass)
    {
        // The class is stored before the status, so that no status of IsBuilding or Finished is
        // written ahead of the class it refers to.
        this.habitatClass = habitatClass;
        Preferences.Protected.SetInt(typeKey, (int)habitatClass);
        SetStatus(status);
    }

    void SetStatus(HabitatNodeStatus status)
    {
        nodeStatus = status;
        Preferences.Protected.SetInt(statusKey, (int)status);
    }

    void ForgetTime()
    {
        constructionCompletionTime = null;
        PreferencesUtility.ClearDateTimePref(finishTimeKey);
    }
}

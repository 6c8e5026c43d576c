using System.Globalization;

namespace PexloGames;

/// <summary>The finished research and the one that is running. There is only one at a time, and it continues while the game is closed.</summary>
public sealed partial class ResearchContainer : DataAsset
{
    const int maxResearchProjects = 1;
    const string CURRENT_RESEARCH_ID_PREFIX = "CurrentResearchID", CURRENT_RESEARCH_END_TIME_PREFIX = "CurrentResearchEndTime",
        RESEARCH_COMPLETED_PREFIX = "ResearchCompleted";

    public CraftingRecipe[] ResearchRecipes = [];

    /// <summary>Raised with the ID of the research.</summary>
    public Signal<int> OnResearchStarted { get; } = new();
    public Signal<int> OnResearchCompleted { get; } = new();

    public Dictionary<int, bool> ResearchCompletionStates { get; } = [];

    /// <summary>The running research by the number of its place, from 1.</summary>
    public Dictionary<int, int> CurrentResearchProjects { get; } = [];
    public Dictionary<int, TimeDelay> CurrentResearchTimeDelays { get; } = [];

    /// <summary>False while other research is running, or waits for the player to collect its result.</summary>
    public bool CanStart => CurrentResearchProjects.Count < maxResearchProjects;

    static PreferenceStore Store => Preferences.Protected;

    public void Initialise()
    {
        ResearchCompletionStates.Clear();
        CurrentResearchProjects.Clear();
        CurrentResearchTimeDelays.Clear();
        foreach (var recipe in ResearchRecipes)
            if (!ResearchCompletionStates.TryAdd(recipe.ResearchID, HasCompletedResearch(recipe.ResearchID)))
                Debug.LogError($"{recipe.AssetName} cannot be added because ID {recipe.ResearchID} is already taken");

        for (int place = 1; place <= maxResearchProjects; place++) GoOn(place);
    }

    public void StartResearch(int researchID)
    {
        if (!CanStart) return;
        if (GetRecipe(researchID) is not { } recipe)
        {
            Debug.LogError($"There is no research {researchID}");
            return;
        }
        int place = Enumerable.Range(1, maxResearchProjects).First(free => !CurrentResearchProjects.ContainsKey(free));
        Begin(place, recipe, TimeProvider.Now.AddMinutes(recipe.MinutesToComplete));
    }

    /// <summary>Finishes the research, even if its time is not over.</summary>
    public void CompleteResearch(int researchID)
    {
        int place = ResearchProjectNumber(researchID);
        if (place >= 0) Clear(place);
        if (!ResearchCompletionStates.TryGetValue(researchID, out bool isKnown) || isKnown) return;

        ResearchCompletionStates[researchID] = true;
        Store.SetBool(Key(RESEARCH_COMPLETED_PREFIX, researchID), true);
        OnResearchCompleted.Raise(researchID);
    }

    public bool IsComplete(int researchID) => ResearchCompletionStates.GetValueOrDefault(researchID);

    /// <summary>Also works for research that does not exist any more.</summary>
    public bool HasCompletedResearch(int researchID) => Store.GetBool(Key(RESEARCH_COMPLETED_PREFIX, researchID));

    public bool CurrentlyResearching(int researchID) => ResearchProjectNumber(researchID) >= 0;

    /// <summary>The number of its place, or -1 if it is not running.</summary>
    public int ResearchProjectNumber(int researchID)
    {
        foreach (var (place, current) in CurrentResearchProjects)
            if (current == researchID) return place;
        return -1;
    }

    public TimeDelay? GetResearchTimeDelay(int researchID) => CurrentResearchTimeDelays.GetValueOrDefault(ResearchProjectNumber(researchID)).Alive();

    /// <summary>
    /// The timer for which a research still has to wait: its own, or that of another one, because there is only one at a time. Null if the player can
    /// begin it, or collect something.
    /// </summary>
    public TimeDelay? WorkBefore(CraftingRecipe research) =>
        IsComplete(research.ResearchID) ? null : CurrentResearchTimeDelays.Values.FirstOrDefault(static delay => !TimeProvider.TimeHasPassed(delay.CompletionTime));

    /// <summary>True if the time is over, but the player has not collected the result yet.</summary>
    public bool ReadyToComplete(int researchID) => GetResearchTimeDelay(researchID) is { } delay && TimeProvider.TimeHasPassed(delay.CompletionTime);

    /// <summary>The ID of the research that is <see cref="ReadyToComplete"/>, or -1.</summary>
    public int ReadyResearchID()
    {
        foreach (int researchID in CurrentResearchProjects.Values)
            if (ReadyToComplete(researchID)) return researchID;
        return -1;
    }

    public CraftingRecipe? GetRecipe(int researchID) =>
        ResearchCompletionStates.ContainsKey(researchID) ? Array.Find(ResearchRecipes, recipe => recipe.ResearchID == researchID) : null;

    public void AddResearchReward(int researchID, int rewardID) => GetRecipe(researchID)?.AddResearchReward(rewardID);

    public void AddResearchProjectToCurrentProjects(int researchNum, int researchID, TimeDelay timeDelay)
    {
        CurrentResearchProjects[researchNum] = researchID;
        CurrentResearchTimeDelays[researchNum] = timeDelay;
        OnResearchStarted.Raise(researchID);
    }

    /// <summary>Continues the research of an earlier run. If its saved end is invalid, it begins again.</summary>
    void GoOn(int place)
    {
        int researchID = Store.GetInt(Key(CURRENT_RESEARCH_ID_PREFIX, place), -1);
        if (researchID < 0) return;

        if (GetRecipe(researchID) is { } recipe)
            Begin(place, recipe, TimeProvider.EndOf(DateText.Read(Store.GetText(Key(CURRENT_RESEARCH_END_TIME_PREFIX, place))), recipe.MinutesToComplete));
        else Clear(place);
    }

    void Begin(int place, CraftingRecipe recipe, DateTime end)
    {
        Store.SetInt(Key(CURRENT_RESEARCH_ID_PREFIX, place), recipe.ResearchID);
        Store.SetText(Key(CURRENT_RESEARCH_END_TIME_PREFIX, place), DateText.Write(end));
        var delay = TimeDelaySpawner.Instance.SpawnTimeDelay("", end, recipe.MinutesToComplete);
        delay.CollectWhenSkipped(() => CompleteResearch(recipe.ResearchID));
        AddResearchProjectToCurrentProjects(place, recipe.ResearchID, delay);
    }

    void Clear(int place)
    {
        if (CurrentResearchTimeDelays.Remove(place, out var delay)) delay.Alive()?.DestroyAfterDelay();
        CurrentResearchProjects.Remove(place);
        Store.Delete(Key(CURRENT_RESEARCH_ID_PREFIX, place));
        Store.Delete(Key(CURRENT_RESEARCH_END_TIME_PREFIX, place));
    }

    static string Key(string prefix, int number) => prefix + number.ToString(CultureInfo.InvariantCulture);
}

namespace PexloGames;

// What it has learnt. All its bodies ask here, so whatever one of them learns the others know.
partial class PlayerDino
{
    /// <summary>What was spent on each ability, by the ability's key. What is missing has not been read yet.</summary>
    readonly Dictionary<string, int> learnt = [];

    /// <summary>0 is not learnt.</summary>
    public int LevelOf(string ability)
    {
        if (!learnt.TryGetValue(ability, out int level)) learnt[ability] = level = HasRecord ? Store.GetInt(KeyOf(ability)) : 0;
        return level;
    }

    public void Learn(string ability, int level)
    {
        if (LevelOf(ability) == level) return;

        learnt[ability] = level;
        if (HasRecord) Store.SetInt(KeyOf(ability), level);
    }

    public void SaveLearnt()
    {
        if (!HasRecord) return;
        foreach (var (ability, level) in learnt) Store.SetInt(KeyOf(ability), level);
    }

    /// <summary>As it is in the store.</summary>
    public void LoadLearnt()
    {
        if (HasRecord) learnt.Clear();
    }

    public void ForgetLearnt()
    {
        learnt.Clear();
        if (HasRecord) Store.DeleteAllThatBeginWith(KeyOf(""));
    }

    string KeyOf(string ability) => $"{SAVELOAD_PREFIX}_ability_{ability}";
}

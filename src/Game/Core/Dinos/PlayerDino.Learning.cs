namespace PexloGames;

// The abilities that this dinosaur has learnt. All its bodies ask here, so they always agree.
partial class PlayerDino
{
    /// <summary>The level of each ability by its key. An ability that is missing has not been read from the save yet.</summary>
    readonly Dictionary<string, int> learnt = [];

    /// <summary>The level of an ability; 0 if it is not learnt.</summary>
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

    public void ForgetLearnt()
    {
        learnt.Clear();
        if (HasRecord) Store.DeleteAllThatBeginWith(KeyOf(""));
    }

    string KeyOf(string ability) => $"{SAVELOAD_PREFIX}_ability_{ability}";
}

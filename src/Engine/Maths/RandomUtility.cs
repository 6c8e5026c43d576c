namespace Engine;

public static class RandomUtility
{
    /// <summary>How far rounded odds may miss 1.</summary>
    const float tolerance = 1e-4f;

    /// <summary>The odds are shares that add up to 1. Without a choice the result is -1.</summary>
    public static int GetRandomChoiceIndex(IEnumerable<float> choiceOdds)
    {
        float drawn = Chance.Value, sum = 0;
        int index = -1;
        foreach (float odds in choiceOdds)
        {
            index++;
            sum += odds;
            if (drawn <= sum) return index;
        }
        if (sum >= 1 - tolerance) return index;

        Log.Error("YOUR ODDS DON'T EQUATE TO 100%");
        return -1;
    }

    public static void Shuffle<T>(this IList<T> list)
    {
        for (int i = 0; i < list.Count - 1; i++)
        {
            int j = Chance.Range(i, list.Count);
            (list[i], list[j]) = (list[j], list[i]);
        }
    }
}

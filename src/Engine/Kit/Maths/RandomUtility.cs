namespace Engine;

public static class RandomUtility
{
    /// <summary>The tolerance for rounding errors in the sum of the odds.</summary>
    const float tolerance = 1e-4f;

    /// <summary>Chooses an index by its probability. The odds must add up to 1. Returns -1 for an empty list.</summary>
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

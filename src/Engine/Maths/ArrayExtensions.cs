namespace Engine;

/// <summary>Reads lists, which must not be empty, also beyond their ends.</summary>
public static class ArrayExtensions
{
    public static T ElementAtClamped<T>(this IList<T> list, int index) => list[Math.Clamp(index, 0, list.Count - 1)];

    /// <summary>After the last one comes the first again.</summary>
    public static T ElementAtWrapped<T>(this IList<T> list, int index) => list[(index % list.Count + list.Count) % list.Count];

    /// <summary>t runs from 0 to 1 along the list; between its numbers the value changes evenly.</summary>
    public static float Sample(this IList<float> fArr, float t)
    {
        var (first, second, share) = Array2DExtensions.Between(t, fArr.Count);
        return float.Lerp(fArr[first], fArr[second], share);
    }
}

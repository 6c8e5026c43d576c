namespace Engine;

public static partial class ArrayExtensions
{
    /// <summary>Starts again with the first element after the last one.</summary>
    public static T ElementAtWrapped<T>(this IList<T> list, int index) => list[(index % list.Count + list.Count) % list.Count];

    /// <summary>Interpolates between the numbers. t runs from 0 to 1 along the list.</summary>
    public static float Sample(this IList<float> fArr, float t)
    {
        var (first, second, share) = Array2DExtensions.Between(t, fArr.Count);
        return float.Lerp(fArr[first], fArr[second], share);
    }
}

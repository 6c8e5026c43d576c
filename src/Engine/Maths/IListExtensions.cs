namespace Engine;

public static partial class IListExtensions
{
    public static int RandomIndex<T>(this IList<T> list) => Chance.Range(0, list.Count);

    public static T Random<T>(this IList<T> list) => list[list.RandomIndex()];

    /// <summary>Never the same element twice in a row, if there are others.</summary>
    /// <param name="last">The index of the last one. The list's owner keeps it.</param>
    public static T RandomOther<T>(this IList<T> list, ref int last) => list[last = list.Count < 2 ? 0 : (last + Chance.Range(1, list.Count)) % list.Count];

    /// <summary>Removes the chosen element from the list.</summary>
    public static T RandomExtract<T>(this IList<T> list)
    {
        int index = list.RandomIndex();
        var taken = list[index];
        list.RemoveAt(index);
        return taken;
    }
}

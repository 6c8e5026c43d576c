using System.Diagnostics.CodeAnalysis;

namespace Engine;

public static class IListExtensions
{
    public static int RandomIndex<T>(this IList<T> list) => Chance.Range(0, list.Count);

    public static T Random<T>(this IList<T> list) => list[list.RandomIndex()];

    /// <summary>Removes the chosen element from the list.</summary>
    public static T RandomExtract<T>(this IList<T> list)
    {
        int index = list.RandomIndex();
        var taken = list[index];
        list.RemoveAt(index);
        return taken;
    }

    public static bool HasAtLeastOne<T>([NotNullWhen(true)] this IList<T>? list) => list is { Count: > 0 };
}

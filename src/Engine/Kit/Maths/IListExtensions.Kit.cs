/*
 * Tests a list for elements; null counts as empty, and after true the compiler treats the list as
 * not null.
 */
using System.Diagnostics.CodeAnalysis;

namespace Engine;

public static partial class IListExtensions
{
    public static bool HasAtLeastOne<T>([NotNullWhen(true)] this IList<T>? list) => list is { Count: > 0 };
}

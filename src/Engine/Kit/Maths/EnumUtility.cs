/*
 * Names, counts, lists and randomly picks the values of an enum type, each time from a fresh query
 * of Enum.
 */
namespace Engine;

public static class EnumUtility
{
    /// <summary>Returns null if the value has no name.</summary>
    public static string? GetEnumName<T>(T value) where T : struct, Enum => Enum.GetName(value);

    /// <summary>
    /// Names that share a value are counted separately, since GetValues lists the value once per
    /// name.
    /// </summary>
    public static int GetEnumCount<T>() where T : struct, Enum => Enum.GetValues<T>().Length;

    /// <summary>In ascending order.</summary>
    public static List<T> GetEnumList<T>() where T : struct, Enum => [.. Enum.GetValues<T>()];
    public static IReadOnlyList<T> GetEnumArray<T>() where T : struct, Enum => Enum.GetValues<T>();

    public static T GetRandomEnum<T>() where T : struct, Enum => Enum.GetValues<T>().Random();
}

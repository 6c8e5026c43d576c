namespace Engine;

/// <summary>Reads lists with indices outside their range. The lists must not be empty.</summary>
public static partial class ArrayExtensions
{
    public static T ElementAtClamped<T>(this IList<T> list, int index) => list[Math.Clamp(index, 0, list.Count - 1)];
}

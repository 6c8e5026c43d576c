/*
 * Counts the true entries of an array; a null array gives 0, like an empty one.
 */
namespace Engine;

public static class ArrayUtility
{
    public static int CountTruesInArray(bool[]? array) => array?.Count(value => value) ?? 0;
}

namespace Engine;

public static class MathUtility
{
    /// <summary>Nothing still makes one.</summary>
    public static int IntDivisionRoundUp(int integer, int divideBy) => (integer - 1) / divideBy + 1;
}

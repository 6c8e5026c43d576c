/*
 * Rounds the quotient of positive numbers up without floats: 7 by 3 is (7 - 1) / 3 + 1 = 3.
 */
namespace Engine;

public static class MathUtility
{
    /// <summary>Returns 1 for 0.</summary>
    public static int IntDivisionRoundUp(int integer, int divideBy) => (integer - 1) / divideBy + 1;
}

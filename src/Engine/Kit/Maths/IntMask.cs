/*
 * Converts between an int and its ten decimal digits, which can also be read and set one by one.
 */
namespace Engine;

/// <summary>Ten digits that are stored as one number. The last one is the lowest digit.</summary>
public sealed class IntMask
{
    const int count = 10;

    readonly byte[] digits = new byte[count];

    public IntMask() { }

    public IntMask(int mask) => Mask = mask;

    public int Mask
    {
        get
        {
            int mask = 0;
            // The first digit weighs 1,000,000,000, so digits beyond int.MaxValue, such as a
            // leading 3, throw an OverflowException instead of wrapping.
            foreach (byte digit in digits) mask = checked(mask * 10 + digit);
            return mask;
        }
        set
        {
            if (value < 0) throw new FormatException("A mask has no sign");

            // Fills from the lowest digit up: 1234 becomes six zeros, then 1, 2, 3, 4.
            for (int i = count - 1; i >= 0; i--, value /= 10) digits[i] = (byte)(value % 10);
        }
    }

    public byte this[byte index]
    {
        get => digits[index];
        set
        {
            if (index >= count) throw new IndexOutOfRangeException();
            if (value >= 10) throw new ArgumentException("value greater then 9");

            digits[index] = value;
        }
    }
}

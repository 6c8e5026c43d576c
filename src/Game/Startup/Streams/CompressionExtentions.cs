namespace PexloGames;

/// <summary>
/// Packs values into as few bits as possible, lowest bit first. Messages between players are written this way, so every game has to
/// agree on each bit.
/// </summary>
public static partial class CompressionExtentions
{
    public const int VectorBits = 3 * positionBits, QuaternionBits = 2 + 3 * rotationBits;

    const int positionBits = 16, rotationBits = 9;
    const float farthestPosition = 512, largestOther = 0.707f;

    /// <summary>Nobody can tell of a place beyond it.</summary>
    internal static readonly Vector3 FarthestPlace = new(farthestPosition);

    /// <summary>Returns 0 to 2^<paramref name="bitLength"/>. Only the maximum itself gives the last value, which needs one bit more.</summary>
    public static uint Quantize(float value, float min, float max, int bitLength)
    {
        float ratio = (Math.Clamp(value, min, max) - min) / (max - min);
        return (uint)(ratio * Math.Pow(2, bitLength));
    }

    public static float UnQuantize(uint value, float min, float max, int bitLength) => (float)(min + value / Math.Pow(2, bitLength) * (max - min));

    public static List<bool> Encode(int n, int min, int bitLength)
    {
        var bits = new List<bool>(bitLength);
        bits.Append(n, min, bitLength);
        return bits;
    }

    // Like Encode, but added to an existing list

    public static void Append(this List<bool> bits, uint n, int length)
    {
        if (length < 32 && n == 1u << length) n--;
        for (int i = 0; i < length; i++) bits.Add((n >> i & 1) == 1);
    }

    /// <summary>Writes the lower bits of the difference, so the value must not be smaller than the minimum.</summary>
    public static void Append(this List<bool> bits, int n, int min, int bitLength)
    {
        for (int i = 0; i < bitLength; i++) bits.Add((n - min & 1 << i) > 0);
    }

    public static void Append(this List<bool> bits, Vector3 vector)
    {
        for (int i = 0; i < 3; i++) bits.Append(Quantize(vector[i], -farthestPosition, farthestPosition, positionBits), positionBits);
    }

    /// <summary>Leaves out the largest of the four parts, which follows from the others. Its sign is made positive.</summary>
    public static void Append(this List<bool> bits, Quaternion quat)
    {
        int largest = 0;
        for (int i = 1; i < 4; i++)
            if (Math.Abs(quat[i]) > Math.Abs(quat[largest])) largest = i;

        bits.Append((uint)largest, 2);
        float sign = quat[largest] < 0 ? -1 : 1;
        for (int i = 0; i < 4; i++)
            if (i != largest) bits.Append(Quantize(quat[i] * sign, -largestOther, largestOther, rotationBits), rotationBits);
    }

    // Reading. Beyond the end of the list it fails.

    public static int DecodeInt(List<bool> bits, ref int index, int bitLengthForValue, int minValue)
    {
        int value = minValue + (int)bits.Read(index, bitLengthForValue);
        index += bitLengthForValue;
        return value;
    }

    public static bool DecodeBool(List<bool> bits, ref int index) => bits[index++];

    public static uint Read(this List<bool> bits, int at, int length)
    {
        uint value = 0;
        for (int i = 0; i < length; i++)
            if (bits[at + i]) value |= 1u << i;
        return value;
    }

    public static Vector3 ReadVector3(this List<bool> bits, int at)
    {
        var vector = Vector3.Zero;
        for (int i = 0; i < 3; i++) vector[i] = UnQuantize(bits.Read(at + i * positionBits, positionBits), -farthestPosition, farthestPosition, positionBits);
        return vector;
    }

    public static Quaternion ReadQuaternion(this List<bool> bits, int at)
    {
        var (quat, largest, rest) = (Quaternion.Zero, (int)bits.Read(at, 2), 1f);
        at += 2;
        for (int i = 0; i < 4; i++)
        {
            if (i == largest) continue;

            quat[i] = UnQuantize(bits.Read(at, rotationBits), -largestOther, largestOther, rotationBits);
            rest -= quat[i] * quat[i];
            at += rotationBits;
        }
        quat[largest] = MathF.Sqrt(Math.Max(0, rest));
        return quat;
    }

    // Conversion to bytes

    public static byte[] CreateByteArray(List<bool> bits)
    {
        byte[] bytes = new byte[(bits.Count + 7) / 8];
        bits.Pack(bytes);
        return bytes;
    }

    public static List<bool> ToBoolList(byte[] byteArray)
    {
        var bits = new List<bool>(byteArray.Length * 8);
        bits.Unpack(byteArray);
        return bits;
    }

    /// <summary>True if the list ends here, apart from the bits that fill its last byte. A message with another length is not to be trusted.</summary>
    public static bool EndsAt(this List<bool> bits, int index) => bits.Count - index is >= 0 and < 8;

    /// <summary>Fills the buffer, which must be large enough, and returns the part that was used.</summary>
    public static ReadOnlySpan<byte> Pack(this List<bool> bits, Span<byte> buffer)
    {
        var bytes = buffer[..((bits.Count + 7) / 8)];
        bytes.Clear();
        for (int i = 0; i < bits.Count; i++)
            if (bits[i]) bytes[i / 8] |= (byte)(1 << i % 8);
        return bytes;
    }

    /// <summary>Replaces the list's content with the bits of these bytes.</summary>
    public static void Unpack(this List<bool> bits, ReadOnlySpan<byte> bytes)
    {
        bits.Clear();
        foreach (byte one in bytes)
            for (int i = 0; i < 8; i++) bits.Add((one >> i & 1) == 1);
    }
}

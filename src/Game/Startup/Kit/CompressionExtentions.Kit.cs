/*
 * Packs single values into new bit lists and reads them back from bit 0, so a list must hold one
 * value and nothing else.
 */
namespace PexloGames;

public static partial class CompressionExtentions
{
    public static uint DecodeUnsigned(List<bool> bits) => bits.Read(0, bits.Count);

    /// <summary>
    /// The bits hold the distance from min, so the encoder's min is needed: with min -10, stored 15
    /// gives 5.
    /// </summary>
    public static int DecodeInt(List<bool> bits, int min) => min + (int)bits.Read(0, bits.Count);

    public static Vector3 DecodeVector3(List<bool> bits) => bits.ReadVector3(0);

    public static Quaternion DecodeQuaternion(List<bool> bits) => bits.ReadQuaternion(0);

    public static List<bool> Encode(uint n, int length)
    {
        var bits = new List<bool>(length);
        bits.Append(n, length);
        return bits;
    }

    /// <summary>
    /// Quantize makes n a whole number first; reading it back takes the same range and bitLength.
    /// </summary>
    public static List<bool> Encode(float n, float min, float max, int bitLength) => Encode(Quantize(n, min, max, bitLength), bitLength);

    /// <summary>Packs a position into 48 bits: steps of 1/64 up to 512 units from the centre.</summary>
    public static List<bool> Encode(Vector3 vector)
    {
        var bits = new List<bool>(VectorBits);
        bits.Append(vector);
        return bits;
    }

    /// <summary>Packs a rotation into 29 bits.</summary>
    public static List<bool> Encode(Quaternion quat)
    {
        var bits = new List<bool>(QuaternionBits);
        bits.Append(quat);
        return bits;
    }
}

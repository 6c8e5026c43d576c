/*
 * Pack writes the target, the slot and the success flag as bits, and Read takes them out again.
 * The bits carry no names, so both must keep the same order and widths.
 */
namespace PexloGames;

/// <summary>The message about a spell that is cast.</summary>
public readonly record struct AbilityPacket(int TargetID, int AbilitySlot, bool Succeeded)
{
    /// <summary>
    /// Three bits hold slots 0 to 7.
    /// </summary>
    const int TARGET_VIEW_ID_MIN = 0, TARGET_VIEW_ID_BIT_LENGTH = 31, ABILITY_MIN_VALUE = 0, ABILITY_BIT_LENGTH = 3;
    /// <summary>
    /// 31 + 3 + 1 = 35 bits need five bytes.
    /// </summary>
    const int size = 5;

    public byte[] Pack()
    {
        List<bool> bits = new(size * 8);
        bits.Append(TargetID, TARGET_VIEW_ID_MIN, TARGET_VIEW_ID_BIT_LENGTH);
        bits.Append(AbilitySlot, ABILITY_MIN_VALUE, ABILITY_BIT_LENGTH);
        bits.Add(Succeeded);
        return CompressionExtentions.CreateByteArray(bits);
    }

    /// <summary>Returns null if the bytes are no valid packet.</summary>
    public static AbilityPacket? Read(byte[] data)
    {
        if (data.Length != size) return null;

        var bits = CompressionExtentions.ToBoolList(data);
        int index = 0;
        // Each call moves the index on, so the order of the arguments is the order of reading.
        return new(CompressionExtentions.DecodeInt(bits, ref index, TARGET_VIEW_ID_BIT_LENGTH, TARGET_VIEW_ID_MIN),
            CompressionExtentions.DecodeInt(bits, ref index, ABILITY_BIT_LENGTH, ABILITY_MIN_VALUE), CompressionExtentions.DecodeBool(bits, ref index));
    }
}

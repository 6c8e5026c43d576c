namespace PexloGames;

/// <summary>The message about a basic attack. It contains the random roll, so that all games come to the same result.</summary>
/// <param name="Anim">0 for the bite, 1 for the tail.</param>
/// <param name="Roll">0 to 99.</param>
public readonly record struct BasicAttackPacket(int TargetID, int Anim, int Roll, bool IsHeavy)
{
    const int TARGET_VIEW_ID_MIN = 0, TARGET_VIEW_ID_BIT_LENGTH = 31, ATTACK_MIN_VALUE = 0, ATTACK_BIT_LENGTH = 1, ROLL_MIN_VALUE = 0, ROLL_BIT_LENGTH = 8;
    const int size = 6;

    public byte[] Pack()
    {
        List<bool> bits = new(size * 8);
        bits.Append(TargetID, TARGET_VIEW_ID_MIN, TARGET_VIEW_ID_BIT_LENGTH);
        bits.Append(Anim, ATTACK_MIN_VALUE, ATTACK_BIT_LENGTH);
        bits.Append(Roll, ROLL_MIN_VALUE, ROLL_BIT_LENGTH);
        bits.Add(IsHeavy);
        return CompressionExtentions.CreateByteArray(bits);
    }

    /// <summary>Returns null if the bytes are no valid packet.</summary>
    public static BasicAttackPacket? Read(byte[] data)
    {
        if (data.Length != size) return null;

        var bits = CompressionExtentions.ToBoolList(data);
        int index = 0;
        return new(CompressionExtentions.DecodeInt(bits, ref index, TARGET_VIEW_ID_BIT_LENGTH, TARGET_VIEW_ID_MIN),
            CompressionExtentions.DecodeInt(bits, ref index, ATTACK_BIT_LENGTH, ATTACK_MIN_VALUE),
            CompressionExtentions.DecodeInt(bits, ref index, ROLL_BIT_LENGTH, ROLL_MIN_VALUE), CompressionExtentions.DecodeBool(bits, ref index));
    }
}

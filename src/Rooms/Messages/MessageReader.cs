using System.Buffers.Binary;
using System.Text;
using System.Text.Unicode;

namespace Rooms;

/// <summary>
/// Reads a message that may contain anything. Missing values are read as 0, and <see cref="IsWhole"/> tells at the end whether the message
/// was valid. Check it before you act.
/// </summary>
ref struct MessageReader(ReadOnlySpan<byte> body)
{
    ReadOnlySpan<byte> rest = body;
    bool isDamaged;

    public readonly bool IsWhole => !isDamaged && rest.IsEmpty;

    public readonly bool IsDamaged => isDamaged;

    public byte Byte() => Take(1) is [var value] ? value : (byte)0;

    public bool Bool()
    {
        byte value = Byte();
        if (value > 1) isDamaged = true;
        return value == 1;
    }

    public short Short() => Take(2) is { Length: 2 } data ? BinaryPrimitives.ReadInt16LittleEndian(data) : (short)0;

    public int Int() => Take(4) is { Length: 4 } data ? BinaryPrimitives.ReadInt32LittleEndian(data) : 0;

    /// <summary>Infinite numbers are invalid.</summary>
    public float Float() => Finite(Take(4) is { Length: 4 } data ? BinaryPrimitives.ReadSingleLittleEndian(data) : 0);

    public double Double()
    {
        double value = Take(8) is { Length: 8 } data ? BinaryPrimitives.ReadDoubleLittleEndian(data) : 0;
        if (double.IsFinite(value)) return value;

        isDamaged = true;
        return 0;
    }

    public ReadOnlySpan<byte> Bytes() => Take(Int());

    /// <summary>Everything up to the end.</summary>
    public ReadOnlySpan<byte> Rest() => Take(rest.Length);

    public readonly ReadOnlySpan<byte> PeekRest() => rest;

    public string Text(int mostCharacters = int.MaxValue)
    {
        var data = Bytes();
        if (Utf8.IsValid(data) && Encoding.UTF8.GetCharCount(data) <= mostCharacters) return Encoding.UTF8.GetString(data);

        isDamaged = true;
        return "";
    }

    /// <summary>The number of entries that follow. It is limited by the remaining bytes, so that a short message cannot claim millions.</summary>
    public int Count(int most)
    {
        int count = Byte();
        if (count <= most && count <= rest.Length) return count;

        isDamaged = true;
        return 0;
    }

    public ReadOnlySpan<byte> Take(int size)
    {
        if (isDamaged || (uint)size > (uint)rest.Length)
        {
            isDamaged = true;
            return default;
        }
        var taken = rest[..size];
        rest = rest[size..];
        return taken;
    }

    public void Refuse() => isDamaged = true;

    float Finite(float value)
    {
        if (float.IsFinite(value)) return value;

        isDamaged = true;
        return 0;
    }
}

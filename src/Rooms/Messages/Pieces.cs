namespace Rooms;

/// <summary>Splits packets into messages, and restores messages that were too large for one packet.</summary>
/// <param name="largest">Nobody keeps more than that of a message that is never finished.</param>
sealed class Pieces(int largest)
{
    /// <summary>Fits into any packet, including all headers.</summary>
    public const int Size = 900;

    byte[] bytes = [];
    int length;

    /// <summary>Reads the next complete message. Returns false at the end of the packet; if data remains, it is damaged.</summary>
    public bool Next(ref ReadOnlySpan<byte> packet, out ReadOnlySpan<byte> message)
    {
        while (Wire.Next(ref packet, out message))
            if ((MessageKind)message[1] != MessageKind.Piece || Add(message[Wire.HeaderSize..], out message)) return true;
        return false;
    }

    /// <summary>The first byte tells whether it is the last piece.</summary>
    bool Add(ReadOnlySpan<byte> piece, out ReadOnlySpan<byte> whole)
    {
        whole = default;
        if (piece.IsEmpty || length + piece.Length > largest)
        {
            length = 0;
            return false;
        }
        int needed = length + piece.Length - 1;
        if (needed > bytes.Length) Array.Resize(ref bytes, Math.Min(needed * 2, largest));
        piece[1..].CopyTo(bytes.AsSpan(length));
        length = needed;
        if (piece[0] == 0) return false;

        whole = bytes.AsSpan(0, length);
        length = 0;
        return whole.Length >= Wire.HeaderSize;
    }
}

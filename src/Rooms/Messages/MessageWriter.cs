/*
 * Builds binary messages in one buffer that grows when needed and is kept for the next message.
 * Begin sets the length back and writes the version and the kind; the other methods append through
 * Grow and return the writer, so calls can be chained. Message is a view into the buffer, so its
 * content has to be used or copied before the next Begin overwrites it.
 */
using System.Buffers.Binary;
using System.Text;

namespace Rooms;

/// <summary>Writes messages. Its memory is used again for each of them.</summary>
sealed class MessageWriter
{
    byte[] bytes = new byte[256];
    int length;

    public ReadOnlySpan<byte> Message => bytes.AsSpan(0, length);

    public MessageWriter Begin(MessageKind kind)
    {
        length = 0;
        return Byte(Wire.Version).Byte((byte)kind);
    }

    public MessageWriter Byte(byte value)
    {
        Grow(1)[0] = value;
        return this;
    }

    public MessageWriter Bool(bool value) => Byte(value ? (byte)1 : (byte)0);

    public MessageWriter Short(short value)
    {
        BinaryPrimitives.WriteInt16LittleEndian(Grow(2), value);
        return this;
    }

    public MessageWriter Int(int value)
    {
        BinaryPrimitives.WriteInt32LittleEndian(Grow(4), value);
        return this;
    }

    public MessageWriter Float(float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(Grow(4), value);
        return this;
    }

    public MessageWriter Double(double value)
    {
        BinaryPrimitives.WriteDoubleLittleEndian(Grow(8), value);
        return this;
    }

    /// <summary>Writes bytes without their length, which the reader has to know.</summary>
    public MessageWriter Raw(ReadOnlySpan<byte> data)
    {
        data.CopyTo(Grow(data.Length));
        return this;
    }

    public MessageWriter Bytes(ReadOnlySpan<byte> data) => Int(data.Length).Raw(data);

    public MessageWriter Text(string text)
    {
        // The prefix counts UTF-8 bytes, not characters: "é" is written as 2 and then two bytes.
        int size = Encoding.UTF8.GetByteCount(text);
        Int(size);
        Encoding.UTF8.GetBytes(text, Grow(size));
        return this;
    }

    Span<byte> Grow(int more)
    {
        // At least doubles, so that many small writes cause few copies: 250 bytes plus 8 give 512,
        // but 250 plus 1000 give 1250.
        if (length + more > bytes.Length) Array.Resize(ref bytes, Math.Max(length + more, bytes.Length * 2));
        length += more;
        return bytes.AsSpan(length - more, more);
    }
}

using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// A small file beside the saves. Whoever plays with them holds it, so that no second game touches them, not even to repair them.
/// It says when they were last written: if they are older, their end was lost.
/// </summary>
sealed class SaveMark : IDisposable
{
    readonly FileStream file;

    /// <summary>0 if it is not known.</summary>
    public long SavedAt { get; }

    /// <summary>Throws an <see cref="IOException"/> that <see cref="IsHeld"/> knows if another game has it.</summary>
    public SaveMark(string path)
    {
        file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
        Span<byte> text = stackalloc byte[16];
        if (RandomAccess.Read(file.SafeFileHandle, text, 0) < text.Length) return;

        long first = BinaryPrimitives.ReadInt64LittleEndian(text), second = BinaryPrimitives.ReadInt64LittleEndian(text[8..]);
        if (first == ~second) SavedAt = first; // else it is damaged itself
    }

    public static bool IsHeld(IOException e) => (e.HResult & 0xFFFF) is 32 or 33 or 11 or 35; // the first two on Windows

    public void Write(long savedAt)
    {
        Span<byte> text = stackalloc byte[16];
        BinaryPrimitives.WriteInt64LittleEndian(text, savedAt);
        BinaryPrimitives.WriteInt64LittleEndian(text[8..], ~savedAt);
        RandomAccess.Write(file.SafeFileHandle, text, 0);
    }

    public void Dispose() => file.Dispose();
}

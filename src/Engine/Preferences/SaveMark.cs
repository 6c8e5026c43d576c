using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// A small file beside the saves. The running game locks it, so that no second game changes or repairs them. It contains the time of the
/// last change: if the saves are older, their latest changes were lost.
/// </summary>
sealed class SaveMark : IDisposable
{
    readonly FileStream file;

    /// <summary>The time of the last change; 0 if it is unknown.</summary>
    public long SavedAt { get; }

    /// <summary>Throws an <see cref="IOException"/> that <see cref="IsHeld"/> recognises if another game uses the saves.</summary>
    public SaveMark(string path)
    {
        file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
        Span<byte> text = stackalloc byte[16];
        if (RandomAccess.Read(file.SafeFileHandle, text, 0) < text.Length) return;

        long first = BinaryPrimitives.ReadInt64LittleEndian(text), second = BinaryPrimitives.ReadInt64LittleEndian(text[8..]);
        if (first == ~second) SavedAt = first; // otherwise this file is damaged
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

/*
 * Writes a clip as uncompressed 16-bit PCM: a header of fixed size, then the samples with the
 * channels in turn.
 */
using System.Runtime.InteropServices;

namespace Modeller.Sounds;

static class WavFile
{
    /// <summary>
    /// What the RIFF size counts besides the samples: 4 + 8 + 16 + 8 bytes.
    /// </summary>
    const int HeaderBytes = 36;

    public static void Write(string path, Clip clip)
    {
        var data = MemoryMarshal.AsBytes(clip.ToWholeNumbers().AsSpan());
        // Bytes for one sample of each channel, 4 in stereo.
        short frame = (short)(clip.Channels * sizeof(short));
        using var file = new BinaryWriter(File.Create(path));
        file.Write("RIFF"u8);
        file.Write(HeaderBytes + data.Length);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)clip.Channels);
        file.Write(clip.Rate);
        file.Write(clip.Rate * frame);
        file.Write(frame);
        file.Write((short)(8 * sizeof(short)));
        file.Write("data"u8);
        file.Write(data.Length);
        file.Write(data);
    }
}

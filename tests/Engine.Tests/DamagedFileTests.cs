/*
 * Makes broken pictures, sounds, models and lands and checks that loading gives null, or an
 * InvalidDataException for a land, without taking much memory. Load writes the bytes into a
 * temporary folder, adds that folder to the content of the running game and only then asks for the
 * file by name. Model builds a small binary glTF file in which a test can spoil the node, the
 * buffer view, the count or the last index. The land is read straight from a stream, without the
 * game's content.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace PexloGames.Tests;

/// <summary>A file from a bad disk, or from a server that means harm: the game goes on without it.</summary>
public sealed class DamagedFileTests : IDisposable
{
    readonly TemporaryFolder folder = new();
    readonly GameHost game = new();

    public void Dispose()
    {
        // The game ends before the folder goes, since its content may still point there.
        game.Dispose();
        folder.Dispose();
    }

    T? Load<T>(string file, byte[] data, Func<T?> load) where T : class
    {
        Directory.CreateDirectory(Path.Combine(folder, "made"));
        File.WriteAllBytes(Path.Combine(folder, "made", file), data);
        game.Expect("cannot be read");
        return game.Do(() =>
        {
            RunningGame.Current.Setup.Content.Add(folder);
            return load();
        });
    }

    /// <summary>
    /// The four bytes only begin the PNG signature, which has eight, so the file breaks off before
    /// any size.
    /// </summary>
    [Fact]
    public void A_picture_without_a_whole_head_is_left_out() => Assert.Null(Load("short.png", [0x89, .. "PNG"u8], () => Texture.At("short")));

    /// <summary>
    /// The first text ends after its mark and the second right after the name of the format chunk;
    /// the third is longer but starts with no RIFF mark.
    /// </summary>
    [Theory]
    [InlineData("RIFF"), InlineData("RIFF    WAVEfmt "), InlineData("Neither of them, whatever it is called")]
    public void A_sound_that_is_none_is_left_out(string text) => Assert.Null(Load("short.wav", Encoding.ASCII.GetBytes(text), () => AudioClip.At("short")));

    /// <summary>A node below itself would be followed for ever, and the graphics card reads wherever a triangle sends it.</summary>
    [Theory]
    [InlineData("""{ "children": [0] }""", 2, false)]
    [InlineData("""{ "mesh": 0 }""", 3, false)]
    [InlineData("""{ "mesh": 0 }""", 2, true)]
    public void A_model_that_leads_astray_is_left_out(string node, byte lastCorner, bool isSound) =>
        Assert.Equal(isSound, Load("astray.glb", Model(node, "{}", 3, 1, lastCorner), () => ModelFile.Load("astray")) is not null);

    /// <summary>Each of them would take a hundred megabytes and more.</summary>
    [Theory]
    [InlineData("{ \"byteStride\": 0 }", 200_000_000, 1)]
    [InlineData("{}", int.MaxValue, 1)]
    [InlineData("{}", -1, 1)]
    [InlineData("{}", 10_000, 1000)]
    public void A_model_has_no_more_numbers_than_its_file(string view, int count, int parts)
    {
        // The count must be checked against the file before anything is allocated: 200,000,000
        // corners of 12 bytes would be 2.4 GB. In the last row the 10,000 corners are really
        // there, but copying them for each of 1000 parts would take 120 MB for the positions
        // alone.
        byte[] data = Model("""{ "mesh": 0 }""", view, count, parts, 2);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(Load("large.glb", data, () => ModelFile.Load("large")));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50_000_000);
    }

    /// <param name="parts">How often the mesh shows the same triangle.</param>
    static byte[] Model(string node, string view, int count, int parts, byte lastCorner)
    {
        const int bytesOfCorner = 12;
        // A count up to 10,000 gets its bytes, so 3 corners take 36. Larger, zero or negative
        // counts get room for one corner, which makes the count a false claim.
        int size = count is > 0 and <= 10_000 ? count * bytesOfCorner : bytesOfCorner;
        string part = """{ "attributes": { "POSITION": 0, "NORMAL": 0 }, "indices": 1 }""", description = $$"""
            { "scenes": [{ "nodes": [0] }], "nodes": [{{node}}],
              "meshes": [{ "primitives": [{{string.Join(',', Enumerable.Repeat(part, parts))}}] }], "bufferViews": [{{view}}, { "byteOffset": {{size}} }],
              "accessors": [{ "componentType": 5126, "count": {{count}}, "type": "VEC3", "bufferView": 0 }, { "componentType": 5121, "count": 3, "type": "SCALAR", "bufferView": 1 }] }
            """;
        // The head of the file takes 12 bytes and that of the JSON chunk 8: its length at 12 and
        // its type at 16.
        byte[] head = new byte[20];
        BinaryPrimitives.WriteUInt32LittleEndian(head, 0x46546C67);
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(4), 2);
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(12), description.Length);
        "JSON"u8.CopyTo(head.AsSpan(16));
        // Eight zeros stand where the head of the binary chunk belongs. Behind them come the
        // corners, all zero, and at offset size the three indices of one byte each. With 3 corners
        // the highest index allowed is 2, so a lastCorner of 3 points past the end.
        return [.. head, .. Encoding.ASCII.GetBytes(description), .. new byte[8 + size], 0, 1, lastCorner];
    }

    /// <summary>As wide as can be written, with nothing behind it or with zeros that hardly take space.</summary>
    [Theory]
    [InlineData(0), InlineData(300_000_000)]
    public void A_land_has_no_more_numbers_than_its_file(int zeros)
    {
        var file = new MemoryStream();
        file.Write([.. "LAND"u8, 1]);
        // Disposing the packer writes the last of its data, so the block has to end before the
        // file is read; leaveOpen keeps the stream usable for that.
        using (var packed = new BrotliStream(file, CompressionLevel.Fastest, leaveOpen: true))
        {
            packed.Write([.. new byte[12], 0xFF, 0xFF, 0xFF, 0xFF]);
            byte[] some = new byte[1_000_000];
            // Written a million at a time, so that the test needs no large array itself.
            for (int left = zeros; left > 0; left -= some.Length) packed.Write(some);
        }
        file.Position = 0;
        // Measured only after the file is made, so that just the loading counts: unpacking all
        // 300,000,000 zeros into memory would go far beyond the 50,000,000 allowed.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<InvalidDataException>(() => TerrainData.Load(file));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 50_000_000);
    }
}

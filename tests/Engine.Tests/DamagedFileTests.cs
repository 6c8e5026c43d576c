using System.Buffers.Binary;
using System.Text;

namespace PexloGames.Tests;

/// <summary>A file from a bad disk, or from a server that means harm: the game goes on without it.</summary>
public sealed class DamagedFileTests : IDisposable
{
    readonly TemporaryFolder folder = new();
    readonly GameHost game = new();

    public void Dispose()
    {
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

    [Fact]
    public void A_picture_without_a_whole_head_is_left_out() => Assert.Null(Load("short.png", [0x89, .. "PNG"u8], () => Texture.At("short")));

    [Theory]
    [InlineData("RIFF"), InlineData("RIFF    WAVEfmt "), InlineData("Neither of them, whatever it is called")]
    public void A_sound_that_is_none_is_left_out(string text) => Assert.Null(Load("short.wav", Encoding.ASCII.GetBytes(text), () => AudioClip.At("short")));

    /// <summary>A node below itself would be followed for ever, and the graphics card reads wherever a triangle sends it.</summary>
    [Theory]
    [InlineData("""{ "children": [0] }""", 2, false)]
    [InlineData("""{ "mesh": 0 }""", 3, false)]
    [InlineData("""{ "mesh": 0 }""", 2, true)]
    public void A_model_that_leads_astray_is_left_out(string node, byte lastCorner, bool isSound)
    {
        string description = $$"""
            { "scenes": [{ "nodes": [0] }], "nodes": [{{node}}],
              "meshes": [{ "primitives": [{ "attributes": { "POSITION": 0, "NORMAL": 0 }, "indices": 1 }] }], "bufferViews": [{}, { "byteOffset": 36 }],
              "accessors": [{ "componentType": 5126, "count": 3, "type": "VEC3", "bufferView": 0 }, { "componentType": 5121, "count": 3, "type": "SCALAR", "bufferView": 1 }] }
            """;
        byte[] head = new byte[20];
        BinaryPrimitives.WriteUInt32LittleEndian(head, 0x46546C67);
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(4), 2);
        BinaryPrimitives.WriteInt32LittleEndian(head.AsSpan(12), description.Length);
        "JSON"u8.CopyTo(head.AsSpan(16));
        byte[] data = [.. head, .. Encoding.ASCII.GetBytes(description), .. new byte[8 + 36], 0, 1, lastCorner];
        Assert.Equal(isSound, Load("astray.glb", data, () => ModelFile.Load("astray")) is not null);
    }
}

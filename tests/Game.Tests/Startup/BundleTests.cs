using System.IO.Compression;

namespace PexloGames.Tests;

/// <summary>Areas that did not come with the game, from a real server on this machine.</summary>
public sealed class BundleTests : IDisposable
{
    const string jungleBundle = "/AssetBundles/14/" + SceneNames.BUNDLED_JUNGLE_SCENE;

    readonly TemporaryFolder folder = new();
    readonly ContentServer server;

    public BundleTests()
    {
        Put("scenes/Environment/Jungle.json", File.ReadAllText(Repository.Folder("content/scenes/Environment/Jungle.json"))
            .Replace("\"References\"", "\"Only on the server\": {}, \"References\""));
        Put("made/land/Rock.json", "{}");
        Bundler.Write(Path.Combine(folder, "content"), folder);
        server = new ContentServer(folder);
    }

    public void Dispose()
    {
        server.Dispose();
        folder.Dispose();
    }

    void Put(string file, string text)
    {
        string path = Path.Combine(folder, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    string InBundle => Path.Combine(folder, jungleBundle[1..]);

    GameHost Play() => GameHost.InBase(saves: Path.Combine(folder, "saves"), settings: new Settings { Content = server.Address });

    static string Go(GameHost game, string scene)
    {
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(scene), RoomType.Normal));
        Together.RunUntil(() => game.Do(() => !SceneLoader.loadingScene), game);
        Assert.Equal((true, false), game.Do(() => (Game.LocalRider!.joyPawn.CanMove, LoadingScreenController.Instance!.IsShowing)));
        return game.Do(() => Scenes.Active.Name + (Objects.Named("Only on the server") is null ? "" : " of the server"));
    }

    [Fact]
    public void An_area_comes_from_the_server_once_and_with_all_that_it_needs()
    {
        using (var game = Play())
        {
            Assert.Equal("Jungle of the server", Go(game, SceneNames.JUNGLE_SCENE));
            Assert.Equal("Snow", Go(game, SceneNames.SNOW_SCENE)); // this one came with the game
            Assert.Equal("Jungle of the server", Go(game, SceneNames.JUNGLE_SCENE));
        }
        using (var later = Play()) Assert.Equal("Jungle of the server", Go(later, SceneNames.JUNGLE_SCENE));
        Assert.Equal(["/AssetBundles/14/manifest.json", "/AssetBundles/14/assets/land", jungleBundle, "/AssetBundles/14/manifest.json"], server.Asked);
    }

    [Fact]
    public void A_damaged_bundle_is_refused_and_the_player_stays_where_he_was()
    {
        using var game = Play();
        byte[] whole = File.ReadAllBytes(InBundle), damaged = [.. whole];
        damaged[^1] ^= 1;
        File.WriteAllBytes(InBundle, damaged);
        Assert.Equal("Base", Go(game, SceneNames.JUNGLE_SCENE));

        File.WriteAllBytes(InBundle, whole);
        Assert.Equal("Jungle of the server", Go(game, SceneNames.JUNGLE_SCENE));
    }

    /// <summary>By a power failure, or a program that tidies up.</summary>
    [Theory]
    [InlineData("emptied"), InlineData("gone")]
    public void What_was_damaged_on_the_players_disk_is_fetched_anew(string how)
    {
        using (var game = Play()) Assert.Equal("Jungle of the server", Go(game, SceneNames.JUNGLE_SCENE));
        string area = Assert.Single(Directory.GetFiles(Path.Combine(folder, "saves"), "Jungle.json", SearchOption.AllDirectories));
        if (how == "gone") File.Delete(area);
        else File.WriteAllText(area, "");

        using (var again = Play()) Assert.Equal("Jungle of the server", Go(again, SceneNames.JUNGLE_SCENE));
        Assert.Equal(2, server.Asked.Count(static path => path == jungleBundle));
        Assert.Single(server.Asked, "/AssetBundles/14/assets/land");
    }

    [Fact]
    public void When_the_server_is_gone_the_player_stays_where_he_was()
    {
        using var game = Play();
        server.Dispose();
        Assert.Equal("Base", Go(game, SceneNames.JUNGLE_SCENE));
        Assert.Equal("Snow", Go(game, SceneNames.SNOW_SCENE));
    }

    /// <summary>A list may be long, and some may need each other.</summary>
    [Fact]
    public void What_a_bundle_needs_comes_before_it()
    {
        const int count = 30_000;
        var manifest = new BundleManifest();
        for (int i = 0; i < count; i++) manifest.Bundles[$"{i}"] = new("", 1, [$"{(i + 1) % count}", $"{count / 2}"]);

        Assert.Equal(Enumerable.Range(0, count).Select(i => $"{count - 1 - i}"), manifest.WithDependencies("0"));
    }

    [Theory]
    [InlineData("../outside.json")]
    [InlineData("/outside.json")]
    [InlineData("scenes/..\\outside.json")]
    [InlineData("scenes/code.dll")]
    public void A_bundle_holds_data_only_and_in_its_own_folder(string file)
    {
        string archive = Path.Combine(folder, "bad.zip"), place = Path.Combine(folder, "place");
        using (var zip = ZipFile.Open(archive, ZipArchiveMode.Create)) zip.CreateEntry(file);
        Assert.Throws<InvalidDataException>(() => Bundle.Unpack(archive, place));
        Assert.False(File.Exists(Path.Combine(folder, "outside.json")) || Directory.Exists(place));
    }

    /// <summary>What plays and draws them is native, and would follow them out of its memory.</summary>
    [Theory]
    [InlineData("made/music/battle.qoa", 8, 8)] // channels
    [InlineData("made/music/battle.qoa", 4, 255)] // length
    [InlineData("made/music/battle.qoa", 12, 255)] // samples in the first frame
    [InlineData("made/sounds/some.wav", 22, 8)] // channels
    [InlineData("made/sounds/some.wav", 43, 127)] // length
    [InlineData("made/sounds/some.wav", 34, 64)] // bits
    [InlineData("made/areas/Base.map.png", 18, 100)] // width
    [InlineData("made/areas/Base.map.png", 23, 255)] // height
    [InlineData("made/areas/Base.map.png", 33, 127)] // length of the first chunk
    public void A_sound_or_picture_whose_head_lies_is_refused(string file, int place, byte lie)
    {
        byte[] honest = file.EndsWith(".wav") ? Wave(samples: 400) : File.ReadAllBytes(Repository.Folder("content/" + file)), lying = [.. honest];
        lying[place] = lie;
        Unpack(honest, "honest");
        Assert.Throws<InvalidDataException>(() => Unpack(lying, "lying"));
        Assert.Throws<InvalidDataException>(() => Unpack(honest[..^50], "short"));

        void Unpack(byte[] data, string name) => UnpackOne(file, data, name);
    }

    /// <summary>Silence for one channel, 16 bits a sample.</summary>
    static byte[] Wave(int samples)
    {
        const int rate = 22050;
        return [.. "RIFF"u8, .. Number(36 + samples * 2), .. "WAVEfmt "u8, .. Number(16), 1, 0, 1, 0, .. Number(rate), .. Number(rate * 2), 2, 0, 16, 0,
            .. "data"u8, .. Number(samples * 2), .. new byte[samples * 2]];

        static byte[] Number(int value) => BitConverter.GetBytes(value);
    }

    void UnpackOne(string file, byte[] data, string name)
    {
        string archive = Path.Combine(folder, name + ".zip");
        using (var zip = ZipFile.Open(archive, ZipArchiveMode.Create))
        using (var entry = zip.CreateEntry(file).Open()) entry.Write(data);
        Bundle.Unpack(archive, Path.Combine(folder, name));
    }

    /// <summary>A few kilobytes could fill the memory when they are drawn, and some parts stop what draws them.</summary>
    [Theory]
    [InlineData(4, "", true)]
    [InlineData(4_000_000, "", false)]
    [InlineData(4, "tRNS", false)]
    public void A_picture_holds_its_rows_and_nothing_else(int rows, string otherPart, bool isSound)
    {
        using var packed = new MemoryStream();
        using (var zlib = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true)) zlib.Write(new byte[rows * (1 + 4 * 4)]);
        byte[] picture = [0x89, .. "PNG\r\n"u8, 0x1A, (byte)'\n', .. Part("IHDR", [0, 0, 0, 4, 0, 0, 0, 4, 8, 6, 0, 0, 0]),
            .. otherPart == "" ? [] : Part(otherPart, [1]), .. Part("IDAT", packed.ToArray()), .. Part("IEND", [])];
        if (isSound) UnpackOne("made/a.png", picture, "sound");
        else Assert.Throws<InvalidDataException>(() => UnpackOne("made/a.png", picture, "harmful"));

        static byte[] Part(string name, byte[] data) =>
            [(byte)(data.Length >> 24), (byte)(data.Length >> 16), (byte)(data.Length >> 8), (byte)data.Length, .. name.Select(letter => (byte)letter), .. data, 0, 0, 0, 0];
    }

    [Theory]
    [InlineData(404, "Failed to contact Pexlo servers. Please ensure your game is updated.", false)]
    [InlineData(500, "Failed to contact Pexlo servers. Reattempting initialisation.", true)]
    public void Without_the_list_of_bundles_the_player_is_told_why_he_waits(int answer, string message, bool goesOn)
    {
        server.Answer = answer;
        using var game = new GameHost("Bootstrap", settings: new Settings { Content = server.Address }, saves: Path.Combine(folder, "saves"));
        game.Run(2);
        Assert.Equal(message, game.Player.Get("LoadingScreen/Trouble/Sheet/Message.Label.text"));
        Assert.True(game.Do(() => Objects.Named("LoadingScreen/Trouble")!.IsActive));

        server.Answer = 0;
        Assert.Equal(goesOn, game.Player.RunUntil(() => Scenes.Active.Name == "Start" && LoadingScreenController.Instance!.fillPanel.alpha == 0, 25));
    }
}

namespace PexloGames.Tests;

/// <summary>A folder, mostly for saves, that is gone after the test, however the test ends.</summary>
public sealed class TemporaryFolder : IDisposable
{
    readonly string path = Directory.CreateTempSubdirectory("test").FullName;

    public static implicit operator string(TemporaryFolder folder) => folder.path;

    public override string ToString() => path;

    public void Dispose() => Directory.Delete(path, recursive: true);
}

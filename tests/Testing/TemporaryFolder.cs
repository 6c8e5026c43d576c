namespace PexloGames.Tests;

/// <summary>A temporary folder that is deleted after the test.</summary>
public sealed class TemporaryFolder : IDisposable
{
    readonly string path = Directory.CreateTempSubdirectory("test").FullName;

    public static implicit operator string(TemporaryFolder folder) => folder.path;

    public override string ToString() => path;

    public void Dispose() => Directory.Delete(path, recursive: true);
}

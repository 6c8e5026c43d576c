using System.Diagnostics;

namespace PexloGames.Tests;

public class FirstStartTests
{
    [Theory]
    [InlineData("play")]
    [InlineData("test")]
    [InlineData("serve")]
    public void Without_dotnet_a_script_says_what_is_missing_and_where_it_is(string script)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "The scripts are not for Windows");
        using var tools = new TemporaryFolder();
        foreach (string tool in (string[])["dirname", "sed"]) File.CreateSymbolicLink(Path.Combine(tools, tool), "/usr/bin/" + tool);

        ProcessStartInfo start = new("/bin/bash", [Repository.Folder(script)]) { RedirectStandardOutput = true, Environment = { ["PATH"] = tools } };
        using var process = Process.Start(start)!;
        string said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();

        Assert.Equal(1, process.ExitCode);
        Assert.Matches("^The SDK of .NET [0-9.]+ is missing: https://\\S+\n$", said);
    }
}

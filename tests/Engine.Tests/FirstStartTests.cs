/*
 * Starts shell scripts of the repository on a machine that seems almost bare and checks what they
 * ask for before they give up. A test may first put tools into a temporary folder; Refusal then
 * makes that folder the whole PATH, runs the script and returns its standard output.
 */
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
        using var tools = new TemporaryFolder();
        Assert.Matches("^The SDK of .NET [0-9.]+ is missing: https://\\S+\n$", Refusal(script, tools));
    }

    [Theory]
    [InlineData("play", ":0", "libssl3 libgl1", "xvfb")]
    [InlineData("play", "", "xvfb xauth", "dotnet-sdk")]
    [InlineData("serve", "", "libssl3", "libgl1")]
    public void A_script_asks_for_what_is_needed_here(string script, string display, string asked, string notAsked)
    {
        using var tools = new TemporaryFolder();
        // The package tools only fail, so they vouch for no package, whatever the machine of the
        // test has installed. The 1000 from id is the number of an ordinary user, and the expected
        // answer has sudo in it.
        foreach (var (tool, does) in new[] { ("apt-get", "exit 1"), ("apt-cache", "exit 1"), ("dpkg", "exit 1"), ("id", "echo 1000") })
        {
            File.WriteAllText(Path.Combine(tools, tool), $"#!/bin/sh\n{does}\n");
            if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(Path.Combine(tools, tool), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }
        string said = Refusal(script, tools, display);
        Assert.StartsWith("Some packages are missing: sudo apt-get install ", said);
        Assert.Contains(asked, said);
        Assert.DoesNotContain(notAsked, said);
    }

    /// <summary>What a script says on a machine that has only these tools.</summary>
    static string Refusal(string script, string tools, string display = "")
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "The scripts are not for Windows");
        // With nothing but the folder in PATH, an installed dotnet is not found either.
        foreach (string tool in (string[])["dirname", "sed"]) File.CreateSymbolicLink(Path.Combine(tools, tool), "/usr/bin/" + tool);
        ProcessStartInfo start = new("/bin/bash", [Repository.Folder(script)])
        {
            RedirectStandardOutput = true,
            Environment = { ["PATH"] = tools, ["DISPLAY"] = display, ["WAYLAND_DISPLAY"] = "" },
        };
        using var process = Process.Start(start)!;
        // Read before waiting: a script that fills the pipe would otherwise block, and WaitForExit
        // with it.
        string said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        Assert.Equal(1, process.ExitCode);
        return said;
    }
}

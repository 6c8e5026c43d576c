/*
 * Turns the test program into an endless writer if the environment variable names a folder. The
 * module initializer runs before the program's own start, and its loop never returns, so no tests
 * run in that process.
 */
using System.Runtime.CompilerServices;

namespace PexloGames.Tests;

/// <summary>These tests started once more as a game that saves without end, until somebody kills it.</summary>
static class SaveWriter
{
    public const string Variable = "SAVES_TO_WRITE";
    public const int Keys = 20;

#pragma warning disable CA2255 // the test program has no other place that comes before its own start
    [ModuleInitializer]
#pragma warning restore CA2255
    internal static void WriteIfAsked()
    {
        if (Environment.GetEnvironmentVariable(Variable) is not { Length: > 0 } folder) return;

        var game = new RunningGame(new GameSetup { Content = new ContentFolder(folder), Code = [], Saves = folder });
        using var _ = game.Enter();
        // Goes on after the number saved last, so that numbers keep rising from one kill to the
        // next.
        for (int i = Engine.Preferences.Plain.GetInt("0") + 1; ; i++)
        {
            for (int key = 0; key < Keys; key++)
            {
                Engine.Preferences.Plain.SetInt($"{key}", i);
                Engine.Preferences.Protected.SetText($"{key}", new string('x', i % 50) + i);
            }
            GameLoop.RunFrame();
            // Printed only after the frame, so a number that was read has been saved.
            Console.WriteLine(i);
        }
    }
}

using System.ComponentModel;
using System.Diagnostics;

namespace Engine.Desktop;

/// <summary>Tells the player something before the game has a window, or when it has lost it.</summary>
public static class Notice
{
    public static void Show(string title, string text) => Machine.Now.Tell(title, text);

    /// <summary>True if the game was not started in a terminal.</summary>
    internal static bool IsUnread => Console.IsErrorRedirected && Console.IsInputRedirected;

    /// <summary>For whoever has started the game in a terminal. If that leads to a full disk, nobody hears it.</summary>
    internal static void Write(string text)
    {
        try
        {
            Console.Error.WriteLine(text);
        }
        catch (IOException) { }
    }

    /// <summary>Lets another program show it, which may outlive the game. False if there is none of this name.</summary>
    internal static bool TryProgram(string name, params string[] words)
    {
        try
        {
            using var program = Process.Start(new ProcessStartInfo(name, words));
            return program is not null;
        }
        catch (Win32Exception)
        {
            return false;
        }
    }
}

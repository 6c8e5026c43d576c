using System.Runtime.InteropServices;

namespace Engine.Desktop;

/// <summary>The language that the computer speaks. The runtime does not know it, because the game formats everything alike everywhere.</summary>
public static class MachineLanguage
{
    const int longestName = 85;

    /// <summary>Two letters, such as "de", or nothing.</summary>
    public static string Code
    {
        get
        {
            string name = OperatingSystem.IsWindows() ? NameOnWindows()
                : new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(static set => set is { Length: > 0 }) ?? "";
            return name.Length >= 2 && (name.Length == 2 || !char.IsLetter(name[2])) ? name[..2].ToLowerInvariant() : "";
        }
    }

    static string NameOnWindows()
    {
        var letters = new char[longestName];
        int length = GetUserDefaultLocaleName(letters, letters.Length);
        return length > 0 ? new(letters, 0, length - 1) : "";
    }

    [DllImport("kernel32.dll", CharSet = CharSet.Unicode)]
    static extern int GetUserDefaultLocaleName([Out] char[] name, int length);
}

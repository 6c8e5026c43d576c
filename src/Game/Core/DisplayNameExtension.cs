using System.Globalization;

namespace PexloGames;

public static class DisplayNameExtension
{
    /// <summary>The player's name as it is shown: a suggested name ends with four digits, which are left out.</summary>
    public static string DisplayName(this string name)
    {
        const int digits = 4;
        return name.Length > digits && int.TryParse(name.AsSpan(name.Length - digits), NumberStyles.Integer, CultureInfo.InvariantCulture, out _)
            ? name[..^digits] : name;
    }
}

using System.Globalization;

namespace PexloGames;

public static class DisplayNameExtension
{
    /// <summary>Without the four digits that some names end with.</summary>
    public static string DisplayName(this string name)
    {
        const int digits = 4;
        return name.Length > digits && int.TryParse(name.AsSpan(name.Length - digits), NumberStyles.Integer, CultureInfo.InvariantCulture, out _)
            ? name[..^digits] : name;
    }
}

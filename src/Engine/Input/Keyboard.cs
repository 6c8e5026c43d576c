using System.Collections.Immutable;

namespace Engine;

/// <summary>
/// What stands on the player's keys. A <see cref="Key"/> is a place on the keyboard and has the name of its American sign: the French find their Z
/// at <see cref="Key.W"/>.
/// </summary>
public static class Keyboard
{
    /// <summary>In the order of their keys.</summary>
    const string signsBesideLetters = ",./;'[]\\";
    const int endOfLatin = 0x250;

    static readonly PerGame<ImmutableDictionary<Key, string>> signs = new(static () => ImmutableDictionary<Key, string>.Empty, lasting: true);

    /// <summary>A letter, or a word for what would be hard to read. Null if it is the American sign, and where the keyboard doesn't tell.</summary>
    public static string? SignOf(Key place) => signs.Value.GetValueOrDefault(place);

    /// <summary>Where the player finds a letter.</summary>
    public static Key PlaceOf(Key letter)
    {
        foreach (var (place, sign) in signs.Value)
            if (sign == letter.ToString()) return place;
        return letter;
    }

    /// <summary>The key with a sign on an American keyboard. Letters are capitals.</summary>
    public static Key? KeyWith(char sign) => sign is >= 'A' and <= 'Z' ? Key.A + (sign - 'A')
        : signsBesideLetters.IndexOf(sign) is >= 0 and var other ? Key.Comma + other : null;

    /// <summary>For the source of the input: what each key writes without any other, or 0.</summary>
    public static void Use(IEnumerable<(Key Place, char Written)> layout)
    {
        var before = signs.Value;
        signs.Value = SignsOf([.. layout]);
        if (!before.IsEmpty || !signs.Value.IsEmpty) Languages.SayAgain();
    }

    /// <summary>Keyboards for other scripts have the American letters as well, and those the game can show.</summary>
    static ImmutableDictionary<Key, string> SignsOf((Key Place, char Written)[] layout) =>
        layout.Any(static key => key.Place <= Key.Z && key.Written >= endOfLatin && char.IsLetter(key.Written)) ? []
            : layout.Where(static key => IsSign(key.Written)).Select(static key => (key.Place, Sign: NameOf(char.ToUpperInvariant(key.Written))))
                .Where(static key => key.Sign != $"{key.Place}").ToImmutableDictionary(static key => key.Place, static key => key.Sign);

    static string NameOf(char sign) => KeyWith(sign) is { } key ? $"{key}" : $"{sign}";

    static bool IsSign(char written) => !char.IsWhiteSpace(written) && !char.IsControl(written) && !char.IsSurrogate(written) && Fonts.CanShow($"{written}");
}

/*
 * Turns a preference into a kind number and a storable value, and back. Write maps the value to
 * text or a number through Plain and, for a protected preference, encrypts its text with AES-GCM;
 * Read goes the other way through Uncover and Parse. Both must use the same kind, preference key
 * and cover, or decryption fails. Damaged input gives null, while an unsupported type makes Write
 * throw.
 */
using System.Globalization;
using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Converts values for the file. Protected ones are encrypted with a key in the same file, so that a copied save works, but a changed value
/// is noticed.
/// </summary>
sealed class ValueCode(byte[] cover)
{
    /// <summary>
    /// The numbers are stored in the file and bound into the encryption by Owner, so their order
    /// must stay and new kinds belong at the end.
    /// </summary>
    enum Kind { Text, Int, Float, Bool, Vector, Texts, Ints, Bools }

    public const int CoverLength = 32;

    const int nonceLength = 12, tagLength = 16;

    readonly AesGcm cipher = new(cover, tagLength);

    public (int Kind, object Value) Write(in PreferenceChange change)
    {
        var (kind, value) = Plain(change.Value!);
        return ((int)kind, change.IsProtected ? Cover(change.Key, kind, Convert.ToString(value, CultureInfo.InvariantCulture)!) : value);
    }

    /// <summary>Returns null if the value is damaged.</summary>
    public object? Read(bool isProtected, string key, int kind, object stored)
    {
        try
        {
            if (isProtected) return Parse((Kind)kind, Uncover(key, (Kind)kind, (byte[])stored));
            // SQLite returns whole numbers as long; through text, int.Parse checks the range, so
            // 3000000000 overflows and counts as damaged.
            return Parse((Kind)kind, Convert.ToString(stored, CultureInfo.InvariantCulture)!);
        }
        catch (Exception e) when (e is FormatException or JsonException or CryptographicException or InvalidCastException or OverflowException
            or ArgumentException or IndexOutOfRangeException)
        {
            return null;
        }
    }

    static (Kind, object) Plain(object value) => value switch
    {
        string text => (Kind.Text, text),
        int number => (Kind.Int, number),
        float number => (Kind.Float, number.ToString("R", CultureInfo.InvariantCulture)),
        bool flag => (Kind.Bool, flag ? 1 : 0),
        Vector3 v => (Kind.Vector, string.Create(CultureInfo.InvariantCulture, $"{v.X:R} {v.Y:R} {v.Z:R}")),
        string[] texts => (Kind.Texts, JsonSerializer.Serialize(texts)),
        int[] numbers => (Kind.Ints, JsonSerializer.Serialize(numbers)),
        bool[] flags => (Kind.Bools, JsonSerializer.Serialize(flags)),
        _ => throw new ArgumentException($"A {value.GetType().Name} cannot be stored"),
    };

    /// <summary>
    /// Null, for an unknown kind or a vector without exactly three parts, is passed on by Read as
    /// damage.
    /// </summary>
    static object? Parse(Kind kind, string text) => kind switch
    {
        Kind.Text => text,
        Kind.Int => int.Parse(text, CultureInfo.InvariantCulture),
        Kind.Float => Number(text),
        Kind.Bool => text == "1",
        Kind.Vector => text.Split(' ') is [var x, var y, var z] ? new Vector3(Number(x), Number(y), Number(z)) : null,
        Kind.Texts => JsonSerializer.Deserialize<string[]>(text),
        Kind.Ints => JsonSerializer.Deserialize<int[]>(text),
        Kind.Bools => JsonSerializer.Deserialize<bool[]>(text),
        _ => null,
    };

    static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    byte[] Cover(string key, Kind kind, string text)
    {
        // The layout is nonce, tag, encrypted text: "42" takes 12 + 16 + 2 = 30 bytes.
        byte[] open = Encoding.UTF8.GetBytes(text), covered = new byte[nonceLength + tagLength + open.Length];
        var nonce = covered.AsSpan(0, nonceLength);
        // AES-GCM loses its protection if a nonce repeats under one key, so every call draws a new
        // one.
        RandomNumberGenerator.Fill(nonce);
        cipher.Encrypt(nonce, open, covered.AsSpan(nonceLength + tagLength), covered.AsSpan(nonceLength, tagLength), Owner(key, kind));
        return covered;
    }

    string Uncover(string key, Kind kind, byte[] covered)
    {
        // Fewer than 28 bytes give a negative length, and Read turns the resulting
        // OverflowException into null.
        var open = new byte[covered.Length - nonceLength - tagLength];
        cipher.Decrypt(covered.AsSpan(0, nonceLength), covered.AsSpan(nonceLength + tagLength), covered.AsSpan(nonceLength, tagLength), open, Owner(key, kind));
        return Encoding.UTF8.GetString(open);
    }

    /// <summary>The key is part of the encryption, so that a value cannot be copied to another key.</summary>
    static byte[] Owner(string key, Kind kind) => Encoding.UTF8.GetBytes($"{(int)kind} {key}");
}

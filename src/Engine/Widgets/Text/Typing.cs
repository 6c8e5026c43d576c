/*
 * Passes typed text and editing keys on to the TextInput of the selected object. Pass first writes
 * the text, then walks two tables that translate keys into edits, and at last takes the keys from
 * Input. Clipboard only forwards to the host, and Printable reduces a text to one line; neither
 * looks at the selection.
 */
using System.Collections.Immutable;
using System.Text;

namespace Engine;

public enum EditKey { Left, Right, Home, End, Backspace, Delete, Enter, Escape, SelectAll, Copy, Cut, Paste }

/// <summary>Sends typed text to the selected object.</summary>
public static class Typing
{
    static readonly ImmutableArray<(Key, EditKey)> keys =
    [
        (Key.Left, EditKey.Left), (Key.Right, EditKey.Right), (Key.Home, EditKey.Home), (Key.End, EditKey.End),
        (Key.Backspace, EditKey.Backspace), (Key.Delete, EditKey.Delete), (Key.Enter, EditKey.Enter), (Key.Escape, EditKey.Escape),
    ];

    static readonly ImmutableArray<(Key, EditKey)> withControl =
        [(Key.A, EditKey.SelectAll), (Key.C, EditKey.Copy), (Key.X, EditKey.Cut), (Key.V, EditKey.Paste)];

    internal static string Clipboard
    {
        get => Platform.Host.Clipboard;
        set => Platform.Host.Clipboard = value;
    }

    /// <summary>Handles keys for editing: shift selects, control moves by words. Keys that were used do not reach the game.</summary>
    internal static void Pass()
    {
        // Without a selected text input the method leaves before TakeKeys, so the keys stay
        // available to the game.
        if (Pointer.Selected?.Get<TextInput>() is not { } input) return;

        if (Input.Typed != "") input.Write(Input.Typed);
        bool shift = Input.IsHeld(Key.Shift), control = Input.IsHeld(Key.Control);
        foreach (var (key, edit) in keys)
            if (Input.WasPressed(key)) input.Press(edit, shift, control);
        foreach (var (key, edit) in withControl)
            if (control && Input.WasPressed(Keyboard.PlaceOf(key))) input.Press(edit, false, false);
        Input.TakeKeys();
    }

    /// <summary>Removes characters that do not belong into a single line.</summary>
    internal static string Printable(string text)
    {
        var result = new StringBuilder(text.Length);
        // Whitespace is tested first because tabs and line breaks are also control characters and
        // would otherwise vanish: "a\tb" becomes "a b", and "\r\n" gives two spaces.
        foreach (var letter in text.EnumerateRunes())
            if (Rune.IsWhiteSpace(letter)) result.Append(' ');
            else if (!Rune.IsControl(letter)) result.Append(letter);
        return result.ToString();
    }
}

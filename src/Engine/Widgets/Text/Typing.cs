using System.Text;

namespace Engine;

public enum EditKey { Left, Right, Home, End, Backspace, Delete, Enter, Escape, SelectAll, Copy, Cut, Paste }

/// <summary>What the player writes, for whoever takes the typing.</summary>
public static class Typing
{
    sealed class Desk
    {
        public readonly Queue<(string Text, EditKey? Key, bool Selects, bool ByWord)> Strokes = new();
    }

    static readonly PerGame<Desk> desk = new(() => new Desk(), lasting: true);

    /// <summary>Keys belong to a text now, and not to the game.</summary>
    public static bool IsGoingOn => Pointer.Selected?.Get<TextInput>() is not null;

    /// <summary>For the window or a test: letters as the keyboard makes them, accents included.</summary>
    public static void Write(string text)
    {
        if (text != "") desk.Value.Strokes.Enqueue((text, null, false, false));
    }

    /// <summary>For the window or a test: shift selects on the way, control goes by words.</summary>
    public static void Press(EditKey key, bool selects = false, bool byWord = false) => desk.Value.Strokes.Enqueue(("", key, selects, byWord));

    internal static string Clipboard
    {
        get => Platform.Host.Clipboard;
        set => Platform.Host.Clipboard = value;
    }

    internal static void Pass()
    {
        var strokes = desk.Value.Strokes;
        while (strokes.TryDequeue(out var stroke))
        {
            if (Pointer.Selected?.Get<TextInput>() is not { } input) continue;
            if (stroke.Key is { } key) input.Press(key, stroke.Selects, stroke.ByWord);
            else input.Write(stroke.Text);
        }
    }

    /// <summary>Without what cannot be written in one line.</summary>
    internal static string Printable(string text)
    {
        var result = new StringBuilder(text.Length);
        foreach (var letter in text.EnumerateRunes())
            if (Rune.IsWhiteSpace(letter)) result.Append(' ');
            else if (!Rune.IsControl(letter)) result.Append(letter);
        return result.ToString();
    }
}

/*
 * Keeps an edited line of text with its selection, and shows both through a label, a caret and a
 * selection background. Typed text, pasting and erasing go through Write, which replaces the
 * selection and lets Change store the result and run the Changed handlers. Keys, taps and drags
 * that only move the cursor end in Go. Arrange then places the caret and background from the
 * measured text and scrolls the label. Positions are char indices into value, and single steps go
 * by whole text elements, so an accent stays with its letter.
 */
using System.Globalization;

namespace Engine;

/// <summary>A line of text that the player can edit. A tap moves the cursor, a drag selects.</summary>
public sealed class TextInput : Component, IPointerListener, IArranges
{
    const float blinkSeconds = 0.53f;

    /// <summary>Somebody may have copied a whole book.</summary>
    const int longestPaste = 2000;

    public string value = "";

    /// <summary>Shown while the text is empty.</summary>
    public string hint = "";
    public Label label = null!;

    /// <summary>The cursor, and the background of selected letters.</summary>
    public SceneObject? caret, selection;

    /// <summary>The most letters; 0 has no limit.</summary>
    public int maxLength;

    /// <summary>True if the first tap selects everything, so that the first letter replaces a suggested text.</summary>
    public bool selectsAll;

    public Calls? onChange, onSubmit;

    Handlers? changed, submitted;
    /// <summary>
    /// After selecting backwards, from is greater than to, so code that needs the edges takes Min
    /// and Max.
    /// </summary>
    int from, to; // the selection; the cursor is at its end
    /// <summary>
    /// Real time of the last cursor move or key press. It restarts the blinking and tells a quick
    /// second tap from a late one.
    /// </summary>
    double movedAt;
    bool isFirstTap;

    /// <summary>Raised when the player leaves the field with the escape key. Nothing else reacts to that key press.</summary>
    public Signal Escaped { get; } = new();

    /// <summary>
    /// Takes over the calls of onChange at the first use; assigning another onChange after that has
    /// no effect.
    /// </summary>
    public Handlers Changed => changed ??= Handlers.From(onChange);
    public Handlers Submitted => submitted ??= Handlers.From(onSubmit);

    public string Value
    {
        get => value;
        set
        {
            if (value == this.value) return;

            this.value = value;
            (from, to) = (value.Length, value.Length);
            Show();
            Changed.Run();
        }
    }

    /// <summary>The text in the label: the value, or the hint.</summary>
    public string ShownText => value == "" ? hint : value;

    public string SelectedText => value[Math.Min(from, to)..Math.Max(from, to)];

    public bool IsSelected
    {
        get => Pointer.Selected == Object;
        set
        {
            if (value) Pointer.Selected = Object;
            else if (IsSelected) Pointer.Selected = null;
        }
    }

    /// <summary>Called when the player has finished the text.</summary>
    public void Submit() => Submitted.Run();

    /// <summary>
    /// Replaces the selection, or inserts at the cursor if there is none; an empty text just
    /// erases.
    /// </summary>
    internal void Write(string text)
    {
        if (text.Length > longestPaste) text = text[..longestPaste];
        int low = Math.Min(from, to), high = Math.Max(from, to);
        string written = Typing.Printable(text), rest = value[..low] + value[high..];
        // Only the new text is shortened, never what stays. With a limit of 5 and "bc" selected in
        // "abcd", "ad" stays and 3 letters may come in.
        if (maxLength > 0) written = Shortened(written, maxLength - Length(rest));
        (from, to) = (low + written.Length, low + written.Length);
        // The cursor has already moved, so handlers of Changed find it behind the new text.
        Change(rest.Insert(low, written));
    }

    internal void Press(EditKey key, bool selects, bool byWord)
    {
        switch (key)
        {
            // Without selects, an arrow key only collapses a selection to its edge: with 2 to 5
            // selected, Left goes to 2, not one letter further.
            case EditKey.Left: Go(from != to && !selects ? Math.Min(from, to) : byWord ? WordBefore(to) : Before(to), selects); break;
            case EditKey.Right: Go(from != to && !selects ? Math.Max(from, to) : byWord ? WordAfter(to) : After(to), selects); break;
            case EditKey.Home: Go(0, selects); break;
            case EditKey.End: Go(value.Length, selects); break;
            case EditKey.Backspace: Erase(byWord ? WordBefore(to) : Before(to)); break;
            case EditKey.Delete: Erase(byWord ? WordAfter(to) : After(to)); break;
            case EditKey.SelectAll: (from, to) = (0, value.Length); break;
            case EditKey.Copy when from != to: Typing.Clipboard = SelectedText; break;
            case EditKey.Cut when from != to:
                Typing.Clipboard = SelectedText;
                Write("");
                break;
            case EditKey.Paste when Typing.Clipboard is { Length: > 0 } copied: Write(copied); break;
            case EditKey.Enter when Submitted.Count == 0: IsSelected = false; break; // he has written all, and nobody waits for it
            case EditKey.Enter: Submit(); break;
            case EditKey.Escape:
                IsSelected = false;
                Escaped.Raise();
                break;
        }
        movedAt = Time.RealSinceStart;
    }

    void IPointerListener.OnPress(bool isDown)
    {
        const float secondsOfDoubleTap = 0.4f;

        if (!isDown || !Enabled) return;
        // Must be worked out before the next lines change the selection. A press also counts as
        // first if everything is selected and the last move was under 0.4 seconds ago, so the
        // second tap of a double tap selects everything again instead of undoing it.
        isFirstTap = !IsSelected || Math.Abs(to - from) == value.Length && Time.RealSinceStart < movedAt + secondsOfDoubleTap;
        IsSelected = true;
        Go(LetterUnderPointer(), selects: false);
    }

    void IPointerListener.OnClick()
    {
        // Relies on what OnPress noted, because by now IsSelected is true for later taps too.
        if (selectsAll && isFirstTap && Enabled) (from, to) = (0, value.Length);
    }

    bool IPointerListener.TakesDrags => true;

    void IPointerListener.OnDrag(System.Numerics.Vector2 delta) => Go(LetterUnderPointer(), selects: true);

    void IPointerListener.OnSelect(bool isSelected)
    {
        movedAt = Time.RealSinceStart;
        from = value.Length;
        to = value.Length;
        if (!isSelected) from = to;
    }

    void IArranges.Arrange()
    {
        Show();
        float width = label.Size.X; // read first, because it updates the layout
        // LocalPosition is the middle of the label, so half the width leads back to where the text
        // begins.
        float start = label.Object.LocalPosition.X - width / 2, cursor = WidthTo(to);
        if (caret.Alive()?.Get<Widget>() is { } line)
        {
            // Visible for the first 0.53 of every 1.06 seconds since the last move, so the cursor
            // shows at once after each key.
            line.Object.ActiveSelf = IsSelected && (Time.RealSinceStart - movedAt) % (2 * blinkSeconds) < blinkSeconds;
            line.PutAt(new(start + cursor, 0));
        }
        if (selection.Alive()?.Get<Widget>() is { } behind)
        {
            float other = WidthTo(from);
            behind.Object.ActiveSelf = from != to && IsSelected;
            behind.width = MathF.Abs(other - cursor);
            // Placed by its middle: edges at 20 and 50 give a width of 30 around 35.
            behind.PutAt(new(start + (other + cursor) / 2, 0));
        }
        KeepInSight(cursor);
    }

    protected internal override void OnCreated()
    {
        if (Object.Get<WidgetCollider>() is null) Object.Add<WidgetCollider>();
        Show();
    }

    /// <summary>Or it would take all letters from the player although he has left the page.</summary>
    protected internal override void OnDisabled() => IsSelected = false;

    /// <summary>
    /// The hint is translated and dimmed; what the player wrote is shown unchanged.
    /// </summary>
    void Show()
    {
        string text = value == "" ? Terms.Say(hint) : value;
        if (label.text != text) label.text = text;
        label.alpha = value == "" ? 0.55f : 1;
    }

    /// <summary>Scrolls a long text so that the cursor stays visible.</summary>
    void KeepInSight(float cursor)
    {
        float room = Widget.SizeAround(label.Object).X - 3, left = label.left ?? 0;
        // Keeps the cursor between 0 and room. With room 100, a text 250 wide and the cursor at
        // 180, left goes from 0 to -80. Max stops Clamp from throwing if room is negative. An
        // unselected field shows its beginning.
        left = IsSelected ? Math.Clamp(left, -cursor, MathF.Max(-cursor, room - cursor)) : 0;
        // Leaves no gap at the right end when a scrolled text gets shorter.
        left = Math.Clamp(left, MathF.Min(0, room - label.Size.X), 0);
        if (label.left != left) label.left = left;
    }

    void Change(string next)
    {
        if (next == value) return;
        value = next;
        movedAt = Time.RealSinceStart;
        Show();
        Changed.Run();
    }

    /// <summary>
    /// Without a selection, selects from upTo to the cursor first. In "cat" with the cursor at 3,
    /// Backspace passes 2 and "ca" remains; at the start upTo equals the cursor and nothing goes.
    /// </summary>
    void Erase(int upTo)
    {
        if (from == to) from = upTo;
        Write("");
    }

    /// <summary>
    /// Moves the cursor and, if selects is true, leaves from behind as the fixed end of the
    /// selection.
    /// </summary>
    void Go(int letter, bool selects)
    {
        to = Math.Clamp(letter, 0, value.Length);
        if (!selects) from = to;
        movedAt = Time.RealSinceStart;
    }

    int LetterUnderPointer()
    {
        // An empty value has no letters to measure, even though the label shows the hint.
        if (value == "" || Object.GetAbove<Interface>() is not { } root) return 0;

        float x = label.Object.PointFromWorld(root.FromScreen(Pointer.Position)).X + label.Size.X / 2;
        // Passes each letter whose middle lies left of the pointer. With letters 10 wide and x at
        // 16, the middles 5 and 15 are passed and 25 is not, which gives 2.
        int letter = 0;
        while (letter < value.Length && (WidthTo(letter) + WidthTo(After(letter))) / 2 < x) letter = After(letter);
        return letter;
    }

    /// <summary>
    /// Measures at the fitted size, since the label may have reduced the text.
    /// </summary>
    float WidthTo(int letter) => value == "" ? 0 : Fonts.Width(value.AsSpan(0, Math.Min(letter, value.Length)), label.font.Weight, label.FittedSize);

    // A letter and its combining accents count as one.
    int After(int place) => place >= value.Length ? value.Length : place + StringInfo.GetNextTextElementLength(value, place);

    /// <summary>
    /// Walks from the start, as the length of a text element can only be read forwards. At 0 it
    /// stays there.
    /// </summary>
    int Before(int place)
    {
        int before = 0;
        for (int next = 0; next < place; next = After(next)) before = next;
        return before;
    }

    /// <summary>
    /// Skips spaces, then the word before them: in "one two " it goes from 8 to 4.
    /// </summary>
    int WordBefore(int place)
    {
        while (place > 0 && value[place - 1] == ' ') place--;
        while (place > 0 && value[place - 1] != ' ') place--;
        return place;
    }

    /// <summary>
    /// Ends at the start of the next word, behind the spaces: in "one two" from 1 to 4.
    /// </summary>
    int WordAfter(int place)
    {
        while (place < value.Length && value[place] != ' ') place++;
        while (place < value.Length && value[place] == ' ') place++;
        return place;
    }

    static int Length(string text) => new StringInfo(text).LengthInTextElements;

    static string Shortened(string text, int length)
    {
        // The room is negative if the remaining text already exceeds the limit.
        if (length <= 0) return "";

        var letters = new StringInfo(text);
        return letters.LengthInTextElements > length ? letters.SubstringByTextElements(0, length) : text;
    }
}

namespace PexloGames.Tests;

public class TextInputTests
{
    [Fact]
    public void Typing_works_as_in_any_program()
    {
        using var screen = new ScreenHost(""" "Name": { "template": "ui/Input", "hint": "Name", "maxLength": 12 } """);
        var input = screen.Get<TextInput>("Name");
        Assert.Equal("Name", input.ShownText);

        screen.Tap("Name");
        Do(() => Input.Type("Ember"), "Ember");
        Do(() => Press(Key.Left), "Ember");
        Do(() => Input.Type("é"), "Embeér");
        Do(() => Press(Key.Backspace), "Ember");
        Do(() => Press(Key.Home), "Ember");
        Do(() => Press(Key.Right, shift: true), "Ember");
        Do(() => Press(Key.X, control: true), "mber");
        Do(() => Press(Key.End), "mber");
        Do(() => Press(Key.V, control: true), "mberE");
        Do(() => Press(Key.A, control: true), "mberE");
        Do(() => Input.Type("e\u0301te\u0301\n🦕 and more words"), "e\u0301te\u0301 🦕 and mo");
        Do(() => Press(Key.Backspace, control: true), "e\u0301te\u0301 🦕 and ");
        for (int i = 0; i < 7; i++) Do(() => Press(Key.Backspace), null);
        Assert.Equal("e\u0301te\u0301", input.Value);

        void Do(Action what, string? value)
        {
            screen.Game.Do(what);
            screen.Game.Frames(1);
            if (value is not null) Assert.Equal(value, input.Value);
        }
    }

    [Fact]
    public void Shortcuts_are_where_the_players_letters_are()
    {
        using var screen = new ScreenHost(""" "Name": { "template": "ui/Input", "value": "Ember" } """);
        screen.Tap("Name");
        screen.Game.Do(static () =>
        {
            Platform.Host.Clipboard = "Ash";
            Keyboard.Use([(Key.Q, 'a'), (Key.Period, 'v')]); // as in France, and on a Dvorak keyboard
            Press(Key.Q, control: true);
        });
        screen.Game.Frames(1);
        screen.Game.Do(static () => Press(Key.Period, control: true));
        screen.Game.Frames(1);
        Assert.Equal("Ash", screen.Get<TextInput>("Name").Value);
    }

    [Fact]
    public void The_first_letter_takes_the_place_of_a_suggestion()
    {
        using var screen = new ScreenHost(""" "Name": { "template": "ui/Input", "value": "Hazel Storm", "selectsAll": true } """);
        screen.Tap("Name");
        screen.Tap("Name"); // a double click
        Write("Re");
        screen.Tap("Name");
        Write("xa");
        Assert.Equal("Rexa", screen.Get<TextInput>("Name").Value);

        void Write(string letters)
        {
            screen.Game.Do(() => Input.Type(letters));
            screen.Game.Frames(1);
        }
    }

    [Fact]
    public void The_enter_key_or_a_tap_elsewhere_ends_the_typing()
    {
        using var screen = new ScreenHost(""" "Name": { "template": "ui/Input" } """);
        int submitted = 0;
        screen.Tap("Name");
        screen.Game.Do(() => Press(Key.Enter));
        screen.Game.Frames(1);
        Assert.False(screen.Game.Do(() => screen.Get<TextInput>("Name").IsSelected)); // nobody waits for it
        screen.Game.Do(() => screen.Get<TextInput>("Name").Submitted.Add(() => submitted++));

        screen.Tap("Name");
        Assert.True(screen.Game.Do(() => screen.Get<TextInput>("Name").IsSelected));
        screen.Game.Do(() => Press(Key.Enter));
        screen.Game.Frames(1);
        Assert.Equal(1, submitted);

        screen.Point(new(5, 5), true);
        screen.Point(new(5, 5), false);
        screen.Game.Do(() => Input.Type("lost"));
        screen.Game.Frames(1);
        Assert.Equal("", screen.Get<TextInput>("Name").Value);
    }

    sealed class OddClipboard(Func<string> text) : PlatformHost
    {
        public override string Clipboard { get => text(); set { } }
    }

    [Fact]
    public void Whatever_the_clipboard_holds_the_game_goes_on()
    {
        using var screen = new ScreenHost(""" "Name": { "template": "ui/Input", "maxLength": 12 }, "Line": { "template": "ui/Input", "top": 100 } """);
        string book = string.Concat(Enumerable.Repeat("A long story. ", 100_000));
        Assert.Equal("A long story", Paste("Name", () => book));
        Assert.InRange(Paste("Line", () => book).Length, 1000, 5000);
        screen.Game.Expect("out of order");
        Assert.Equal("A long story", Paste("Name", static () => throw new InvalidOperationException("out of order")));
        Assert.Equal("Ember", Paste("Name", static () => "Ember"));
        Assert.Equal("Ember", Paste("Name", static () => ""));

        string Paste(string field, Func<string> text)
        {
            screen.Tap(field);
            screen.Game.Do(() =>
            {
                Platform.Host = new OddClipboard(text);
                Press(Key.A, control: true);
                Press(Key.V, control: true);
            });
            screen.Game.Frames(1);
            return screen.Get<TextInput>(field).Value;
        }
    }

    static void Press(Key key, bool shift = false, bool control = false)
    {
        Input.Set(Key.Shift, shift);
        Input.Set(Key.Control, control);
        Input.Repeat(key);
    }
}

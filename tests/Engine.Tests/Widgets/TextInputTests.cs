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
        Do(() => Typing.Write("Ember"), "Ember");
        Do(() => Typing.Press(EditKey.Left), "Ember");
        Do(() => Typing.Write("é"), "Embeér");
        Do(() => Typing.Press(EditKey.Backspace), "Ember");
        Do(() => Typing.Press(EditKey.Home), "Ember");
        Do(() => Typing.Press(EditKey.Right, selects: true), "Ember");
        Do(() => Typing.Press(EditKey.Cut), "mber");
        Do(() => Typing.Press(EditKey.End), "mber");
        Do(() => Typing.Press(EditKey.Paste), "mberE");
        Do(() => Typing.Press(EditKey.SelectAll), "mberE");
        Do(() => Typing.Write("e\u0301te\u0301\n🦕 and more words"), "e\u0301te\u0301 🦕 and mo");
        Do(() => Typing.Press(EditKey.Backspace, byWord: true), "e\u0301te\u0301 🦕 and ");
        for (int i = 0; i < 7; i++) Do(() => Typing.Press(EditKey.Backspace), null);
        Assert.Equal("e\u0301te\u0301", input.Value);

        void Do(Action what, string? value)
        {
            screen.Game.Do(what);
            screen.Game.Frames(1);
            if (value is not null) Assert.Equal(value, input.Value);
        }
    }

    [Fact]
    public void A_tap_elsewhere_ends_the_typing()
    {
        using var screen = new ScreenHost(""" "Name": { "template": "ui/Input" } """);
        int submitted = 0;
        screen.Game.Do(() => screen.Get<TextInput>("Name").Submitted.Add(() => submitted++));

        screen.Tap("Name");
        Assert.True(screen.Game.Do(() => Typing.IsGoingOn));
        screen.Game.Do(() => Typing.Press(EditKey.Enter));
        screen.Game.Frames(1);
        Assert.Equal(1, submitted);

        screen.Point(new(5, 5), true);
        screen.Point(new(5, 5), false);
        screen.Game.Do(() => Typing.Write("lost"));
        screen.Game.Frames(1);
        Assert.Equal("", screen.Get<TextInput>("Name").Value);
    }
}

/*
 * Checks how a label turns its text into written lines: breaking, shortening, shrinking, markup
 * and the typewriter. Each test gives a ScreenHost the description of one widget, fetches its
 * component by name and reads the result inside Game.Do. WrittenText is what the label shows, with
 * markup taken out and line breaks put in.
 */
namespace PexloGames.Tests;

public class LabelTests
{
    /// <summary>
    /// Zero lines means no limit, and width 0 no breaking. Without a limit a word that is too wide
    /// is split anywhere; with a limit of two it breaks only after its hyphen or stays whole. With
    /// one line the text is cut at a word and ends in an ellipsis.
    /// </summary>
    [Theory]
    [InlineData("one two three four", 80, 0, "one two\nthree four")]
    [InlineData("one\ntwo", 0, 0, "one\ntwo")]
    [InlineData("[FF0000]red[-] and [c][00FF0080]green[-][/c]", 0, 0, "red and green")]
    [InlineData("[not a colour] stays", 0, 0, "[not a colour] stays")]
    [InlineData("incomprehensibilities", 80, 0, "incompreh\nensibilities")]
    [InlineData("Triceratops-Sattel", 100, 2, "Triceratops-\nSattel")]
    [InlineData("Kristallbohrer", 80, 2, "Kristallbohrer")]
    [InlineData("a very long line that will never fit", 80, 1, "a very long line…")]
    [InlineData("", 80, 0, "")]
    public void Words_are_broken_and_cut_to_fit(string text, float width, int lines, string written)
    {
        using var screen = new ScreenHost($$""" "It": { "text": "", "width": {{width}}, "lines": {{lines}} } """);
        var label = screen.Get<Label>("It");

        Assert.Equal(written, screen.Game.Do(() =>
        {
            // Set and read in one call, so the label has to lay out its text on demand, not with
            // the next frame.
            label.text = text;
            return label.WrittenText;
        }));
    }

    /// <summary>
    /// "five" alone would be a lone last word, so "four" goes down with it; "five six" are two and
    /// may stay. A word after a written line break is a paragraph of its own and is left there, and
    /// so is a last word as long as "threeandthirtyfour".
    /// </summary>
    [Theory]
    [InlineData("Centre", "one two three four five", "one two three\nfour five")]
    [InlineData("Left", "one two three four five", "one two three\nfour five")]
    [InlineData("Left", "one two three four five six", "one two three four\nfive six")]
    [InlineData("Left", "one two three four\nfive", "one two three four\nfive")]
    [InlineData("Left", "one two three threeandthirtyfour", "one two three\nthreeandthirtyfour")]
    public void No_word_is_left_alone_in_the_last_line_of_a_paragraph(string align, string text, string written)
    {
        // The text becomes part of a JSON string, which may hold no raw line break, so it is
        // written as an escape.
        using var screen = new ScreenHost($$""" "It": { "text": "{{text.Replace("\n", "\\n", StringComparison.Ordinal)}}", "width": 150, "lines": 0, "align": "{{align}}" } """);
        var label = screen.Get<Label>("It");

        Assert.Equal(written, screen.Game.Do(() => label.WrittenText));
    }

    [Fact]
    public void A_line_that_is_a_little_too_long_is_written_smaller()
    {
        using var screen = new ScreenHost(""" "It": { "text": "Something to read", "font": "Bold 20 Cream", "width": 150 } """);
        var label = screen.Get<Label>("It");

        var (size, width) = screen.Game.Do(() => (label.FittedSize, label.WrittenSize.X));

        Assert.InRange(size, 14, 19.9f);
        // The lower bound keeps the label from shrinking further than it must: the line still has
        // to fill most of its 150 units.
        Assert.InRange(width, 130, 150);
    }

    [Fact]
    public void What_a_player_wrote_opens_no_markup()
    {
        using var screen = new ScreenHost(""" "It": { "text": "" } """);
        var label = screen.Get<Label>("It");

        string written = screen.Game.Do(() =>
        {
            label.text = "[00FF00]" + Markup.Escape("[FF0000]Mara") + "[-]";
            return label.WrittenText;
        });

        // Zero-width spaces may stand in the escaped text; they are invisible, so they are taken
        // out before comparing.
        Assert.Equal("[FF0000]Mara", written.Replace("\u200B", ""));
    }

    [Fact]
    public void A_typewriter_shows_letter_by_letter_and_tells_its_end()
    {
        // Ten characters at ten a second take 1 s, and the pause after the period another second.
        // So it ends at 2 s, between the checks at 1.8 s and 2.2 s.
        using var screen = new ScreenHost(""" "It": { "text": "Hello. You", "Typewriter": { "charactersPerSecond": 10, "delayOnPeriod": 1 } } """);
        bool isFinished = false;
        screen.Game.Do(() => screen.Get<Typewriter>("It").Finished.Add(() => isFinished = true));

        screen.Game.Run(1.8f);
        Assert.False(isFinished);

        screen.Game.Run(0.4f);
        Assert.True(isFinished);
    }
}

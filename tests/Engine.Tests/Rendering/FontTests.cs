/*
 * Measures text with no game host running: width grows in proportion to font size, and a single
 * missing character makes a whole text unshowable.
 */
namespace PexloGames.Tests;

public class FontTests
{
    [Fact]
    public void Words_are_measured_without_a_window()
    {
        Assert.Equal(2 * Fonts.Width("Triceratops", FontWeight.Bold, 14), Fonts.Width("Triceratops", FontWeight.Bold, 28), 3);
        Assert.True(Fonts.Width("iii", FontWeight.Regular, 16) < Fonts.Width("WWW", FontWeight.Regular, 16) / 2);
        Assert.True(Fonts.Width("Öl", FontWeight.Regular, 16) > 0);
        Assert.True(Fonts.CanShow("Zoé"));
        Assert.False(Fonts.CanShow("Zo龍"));
    }
}

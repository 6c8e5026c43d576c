namespace PexloGames.Tests;

public class NameTests
{
    [Fact]
    public void Every_suggested_name_can_be_taken()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var names = FixedPlayerNames.RandomNames;
            Assert.Equal(96, names.Distinct().Count());
            foreach (string first in names)
                foreach (string last in names)
                    Assert.False(ProfanityCheck.CheckForProfanityAll($"{first} {last}"), $"{first} {last}");

            for (int i = 0; i < 200; i++)
            {
                Assert.Matches("^[A-Z][a-z]{2,9} [A-Z][a-z]{2,9}$", FixedPlayerNames.GetRandomFirstAndLastName(names, names));
                string long_ = FixedPlayerNames.GetRandomName();
                Assert.Matches("^[A-Z][a-z]{3,8} [A-Z][a-z]{2,6}-[A-Z][a-z]{2,6}$", long_);
                Assert.False(ProfanityCheck.CheckForProfanityAll(long_), long_);
            }
        });
    }

    [Theory]
    [InlineData("Nice weather, isn't it?", false, false, false)]
    [InlineData("the long grass by the salty water", false, false, false)]
    [InlineData("", false, false, false)]
    [InlineData("Zoë", false, true, false)]
    [InlineData("me [at] home", false, true, false)]
    [InlineData("you are a BITCH", true, false, true)]
    [InlineData("SHIIIT sHiT", true, false, true)]
    [InlineData("Where Do You LIVE", false, false, true)]
    [InlineData("what an ass", false, false, true)]
    public void Bad_words_are_found_however_they_are_written(string text, bool heavy, bool forgiven, bool hidden)
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Assert.Equal((heavy, forgiven, hidden), (ProfanityCheck.CheckForProfanityHeavy(text), ProfanityCheck.CheckForProfanityForgiven(text),
                ProfanityCheck.CheckForProfanityHidden(text)));
            Assert.Equal(heavy || forgiven || hidden, ProfanityCheck.CheckForProfanityAll(text));
        });
    }

    [Fact]
    public void The_players_own_language_counts_too()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Assert.False(ProfanityCheck.CheckForProfanityHidden("vilken skit"));
            Languages.Set("Swedish");
            Assert.True(ProfanityCheck.CheckForProfanityHidden("vilken skit"));
            Languages.Set("Deutsch");
            Assert.True(ProfanityCheck.CheckForProfanityHidden("du arsch"));
            Languages.Set("Dutch");
            Assert.True(ProfanityCheck.CheckForProfanityHidden("an ass"));
        });
    }

    [Fact]
    public void Blanks_in_a_row_become_one() => Assert.Equal(" a b c ", ProfanityCheck.ReplaceWhitespace("  a \t b\r\nc "));
}

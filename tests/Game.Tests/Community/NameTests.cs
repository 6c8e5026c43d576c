namespace PexloGames.Tests;

public class NameTests
{
    [Theory]
    [InlineData("English")]
    [InlineData("Deutsch")]
    public void Every_suggested_name_can_be_taken(string language)
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Languages.Set(language);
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
    [InlineData("Zoë", false, false, false)]
    [InlineData("you BÍTCH, and shït", true, false, true)]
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

    /// <summary>Whoever reads them in another language has to see them too.</summary>
    [Theory]
    [InlineData("English")]
    [InlineData("Deutsch")]
    public void What_players_write_every_day_can_be_written(string language)
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Languages.Set(language);
            Assert.Equal([], everyday.Where(ProfanityCheck.CheckForProfanityAll));
            Assert.All(new[] { "Scheiße", "so ein SCHEISS Spiel, scheiße", "ihr Arschlöcher", "Hurensöhne", "du Bitch", "du Schlampe", "fick dich", "fuck dich", "100%", "a@b.de", "www.spiel.de",
                    "come to dinos.com!", "you dick", "your Anky ist a dick", "dick", "dein bullshit ist dick", "how old are youuu", "so how old are you?", "dont tell your mum", "Don't tell your parents",
                    "that's our secret", "call me on 0171", "freeporn", "holyshit", "fúckyou", "you wanker", "big ass", "GameAdmin" },
                static line => Assert.True(ProfanityCheck.CheckForProfanityAll(line), line));
        });
    }

    /// <summary>Letters in the game's own texts are letters, also those of a language that comes later.</summary>
    [Fact]
    public void Every_letter_of_the_games_languages_can_be_written()
    {
        using var game = new GameHost();
        string texts = string.Concat(Directory.GetFiles(Repository.Folder("content/texts"), "*.json", SearchOption.AllDirectories).Select(File.ReadAllText));
        game.Do(() => Assert.Equal([], texts.Distinct().Where(static letter => char.IsLetter(letter) && ProfanityCheck.CheckForProfanityForgiven($"{letter}"))));
    }

    static readonly string[] everyday =
    [
        "Hello! Who wants to ride to the lake?", "Hi, I'm new here", "Where is the jungle gate?", "Wait for me!", "My dino is hungry", "How do I tame a Stegosaurus?",
        "Nice saddle!", "Follow me, I know the way", "I need more wood and stone", "Let's play a match", "Good game everybody", "I have to go, see you tomorrow",
        "Can you help me with the T-Rex?", "Watch out behind you!", "What level are you?", "That was close", "Thanks, that was fun", "I'm stuck on the hill", "Sorry, my mum is calling",
        "Which egg should I buy?", "It's raining again", "You can have my meat", "Who is the master of this room?", "Ha ha, he fell into the water", "Same team next time?",
        "Hallo, ich heiße Jürgen", "Schönen Tag!", "Wo geht es zur Höhle?", "Grüß dich, spielst du mit?", "Mein Dinosaurier ist müde", "Ich hätte gern ein größeres Gehege",
        "Können wir zusammen kämpfen?", "Das war knapp, puh", "Ich muss jetzt essen, tschüss", "Bis später!", "Wie zähmt man einen Triceratops?", "Der große da drüben ist gefährlich",
        "Warte auf mich!", "Ich brauche noch Holz für die Brücke", "Wer hat Lust auf ein Match?", "Äh, wo bin ich?", "Öfter mal was Neues", "Über den Fluss und dann links",
        "Danke für deine Hilfe", "Süß, ein Baby!", "Ich übe noch", "Achtung, hinter dir!", "Heute Abend wieder?", "Das Ei schlüpft gleich", "Wir müssen ihn füttern",
        "Vorsicht, sein Schwanz!", "What fickle weather", "Don't bite me!",
        "Hello! How old are your dinosaurs?", "don't tell your team", "Damn, that was close", "call me once you're there", "wait...coming", "awww... so cute", "Is that your secret base?", "Thanks Ignazio <3",
        "Take off your hat", "I'll ride home alone", "Stop sniggering", "please send me a pickaxe", "Titanosaurs eat grass in the canal", "my name is René",
        "Dein Anky ist aber dick!", "Zieh dich dick an", "Wir gehen durch dick und dünn", "Du bist ein Ass im Reiten", "Mittagshitze", "sporn ihn an", "Das spornt mich an", "Ich hab meinen Helm verschlampt", "Er wankt schon",
        "Mein Lieblingshit läuft", "Ich hab gleich Badminton", "Ja...nett von dir", "des is...net schlimm", "Die Muscheln am Strand", "Wir marschieren", "Der Habicht da oben",
        "Hans Müller", "Björn Groß", "Käthe", "Hazel Storm", "Zu spät, er ist weggeflogen", "Komm, wir reiten zum See", "Es ist schon hell", "Was für ein Spaß",
    ];

    [Theory]
    [InlineData("Hans Müller", "")]
    [InlineData("André", "")]
    [InlineData("José Núñez", "")]
    [InlineData("Zoë Chloé", "")]
    [InlineData("René", "")]
    [InlineData("Søren", "")]
    [InlineData("Captain Shït", "Name cannot contain bad words!")]
    [InlineData("    a", "Name Not Long Enough!")]
    [InlineData("\u3164\u3164\u3164\u3164", "Invalid Name!")]
    [InlineData("\u2800\u200B\u115F\u00A0\u00AD", "Invalid Name!")]
    [InlineData("a\u0301\u0301\u0301", "Name Not Long Enough!")]
    [InlineData("Ann of the very long and winding road", "Name Too Long!")]
    [InlineData("Ann & Bob", "Please use letters and numbers only!")]
    [InlineData("日本語太郎", "The game can't show these letters!")]
    [InlineData("Captain Shit", "Name cannot contain bad words!")]
    public void Names_are_judged_as_others_will_see_them(string name, string error)
    {
        using var game = new GameHost();
        Assert.Equal(error, game.Do(() => NameRules.ErrorOf(name)));
    }

    [Fact]
    public void The_players_own_language_counts_too()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            Assert.False(ProfanityCheck.CheckForProfanityHidden("vilken skit")); // a short scene in English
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

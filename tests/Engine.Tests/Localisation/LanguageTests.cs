/*
 * Checks how texts on labels follow the chosen language and how a language is chosen for a new
 * player. For the labels, ScreenHost gets a template in JSON and two small languages made up here;
 * the tests change texts, terms or the language within Do and read the labels afterwards.
 */
namespace PexloGames.Tests;

public class LanguageTests
{
    /// <summary>
    /// "Only {AMOUNT}" also fits the beginning of the longer sentence, so a text such as "Only 7 of
    /// Ride left" has to be matched with the longer one, and Ride in it is translated too.
    /// </summary>
    static readonly (string, string)[] words =
    [
        ("texts/English", """{ "Ride": "Ride", "Shop/Only": "Only {AMOUNT}", "Shop/Left": "Only {AMOUNT} of {DINO} left", "ThousandsSeparator": ",", "DecimalSeparator": ".", "m": "m" }"""),
        ("texts/Deutsch", """{ "Ride": "Reiten", "Shop/Only": "Nur {AMOUNT}", "Shop/Left": "Nur noch {AMOUNT} von {DINO}", "ThousandsSeparator": ".", "DecimalSeparator": ",", "m": " min" }"""),
    ];

    [Fact]
    public void Another_language_changes_every_label_at_once_and_is_remembered()
    {
        using var screen = new ScreenHost(""" "A": { "text": "Ride" }, "B": { "text": "Ride", "hasMarkup": false }, "C": { "text": "" }, "D": { "text": "" }, "E": { "text": "" }, "F": { "text": "", "LocalisedLabel": {} }, "G": { "text": "" }, "H": { "text": "" } """, words);
        screen.Game.Do(() =>
        {
            // Mara is no term and stays, while the Ride that code gives to C is translated like
            // one from the template.
            screen.Get<Label>("B").text = "Mara";
            screen.Get<Label>("C").text = "Ride";
            screen.Get<Label>("D").text = "Only 7 of Ride left";
            // Has a term in it but is none as a whole, so it stays English.
            screen.Get<Label>("E").text = "Ride on";
            screen.Get<LocalisedLabel>("F").Term = Terms.Say("Shop/Left", ("AMOUNT", 7000), ("DINO", "Ember")); // put together before it was given out
            // Numbers within a text are written anew with the separators of the language: 1,250
            // becomes 1.250.
            screen.Get<Label>("G").text = "x" + Terms.Number(1250);
            screen.Get<Label>("H").text = $"[FF5050]{Terms.Number(1250)}[-] / {Terms.Number(2000)}";
            Languages.Set("Deutsch", "de");
        });

        Assert.Equal(["Reiten", "Mara", "Reiten", "Nur noch 7 von Reiten", "Ride on", "Nur noch 7.000 von Ember", "x1.250", "[FF5050]1.250[-] / 2.000"],
            new[] { "A", "B", "C", "D", "E", "F", "G", "H" }.Select(name => screen.Get<Label>(name).text));
        // A sentence without an entry serves as its own pattern, and the blank in "5 min" comes
        // from the German text for m.
        Assert.Equal(("5 min", "1,5 von Ember"), screen.Game.Do(() => (Terms.Measure(5, "m"), Terms.Say("{SHARE} von Ember", ("SHARE", 1.5f)))));
        Assert.Equal("Deutsch", screen.Game.Do(() => Preferences.Plain.GetText("Language")));
        // The second set must lie within the first, so the game may have more languages than these
        // two.
        Assert.Subset(screen.Game.Do(() => Languages.All.ToHashSet()), new HashSet<string> { "Deutsch", "English" });
    }

    [Theory]
    [InlineData("de", "Deutsch")]
    [InlineData("eo", "English")]
    public void A_new_player_is_spoken_to_in_the_language_of_his_machine_if_the_game_knows_it(string code, string language)
    {
        using var game = new GameHost(settings: new() { Language = code });
        Assert.Equal(language, game.Do(() => Languages.Present));
        game.Do(() => Languages.Set("English"));
        Assert.Equal("English", game.Do(() => Languages.Present));
    }

    [Fact]
    public void Parameters_fill_in_the_first_of_their_name()
    {
        using var screen = new ScreenHost(""" "A": { "text": "", "LocalisedLabel": {}, "TermParameters": {} } """, words);
        var label = screen.Get<Label>("A");
        var localised = screen.Get<LocalisedLabel>("A");
        var parameters = screen.Get<TermParameters>("A");
        screen.Game.Do(() =>
        {
            parameters.list.Add(new TermParameter { name = "AMOUNT", value = "1" });
            parameters.list.Add(new TermParameter { name = "AMOUNT", value = "2" });
            // Set adds a name that is not in the list yet. For one that is, such as AMOUNT further
            // down, the new value shows without the term being set again.
            parameters.Set("DINO", "Ember");
            localised.Term = "Shop/Left";
        });
        Assert.Equal("Only 1 of Ember left", label.text);

        screen.Game.Do(() => parameters.Set("AMOUNT", "7"));
        Assert.Equal("Only 7 of Ember left", label.text);

        screen.Game.Do(() =>
        {
            // A disabled LocalisedLabel no longer follows the language, and its label keeps the
            // last text.
            localised.Enabled = false;
            Languages.Set("Deutsch");
        });
        Assert.Equal("Only 7 of Ember left", label.text);
    }
}
